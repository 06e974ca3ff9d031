import { observer } from 'mobx-react-lite';
import { StyleSheet, Text, View } from 'react-native';
import { Glyph } from '../../components/Glyph';
import { Colors } from '../../theme/Colors';
import { Styles } from '../../theme/Styles';
import { UserAvatarView } from '../UserAvatarView';
import type { ChatDisplayMessage } from './ChatDisplayMessage';

interface MessageHeadingProps {
  readonly message: ChatDisplayMessage;
  readonly color?: string;
}

const AVATAR_SIZE = 16;

/** The author of a chat line, with their picture, or a sign for an announcement. */
export const MessageHeading = observer(function MessageHeading({
  message,
  color = Colors.text,
}: MessageHeadingProps) {
  return (
    <View style={styles.container}>
      {message.isAnnounce ? (
        <Glyph name="alert-sharp" size={AVATAR_SIZE} color={Colors.danger} />
      ) : (
        <UserAvatarView avatar={message.user.avatar} username={message.username} size={AVATAR_SIZE} />
      )}
      <Text numberOfLines={1} style={[styles.name, Styles.fonts.font_10, { color }]}>
        {message.username}
      </Text>
    </View>
  );
});

const styles = StyleSheet.create({
  container: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  name: { flexShrink: 1, fontWeight: 'bold' },
});
