import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Glyph } from '../components/Glyph';
import type { GlyphName } from '../components/IconConfig';
import { PressTarget } from '../components/PressTarget';
import { Colors } from '../theme/Colors';
import { UserAvatarView } from './UserAvatarView';
import type { UserType } from './UserType';

interface EditableAvatarProps {
  readonly user: UserType;
  readonly size: number;
  /** Tells what a press does. */
  readonly icon: GlyphName;
  /** Without it the picture is just that. */
  readonly onPress?: (() => void) | undefined;
}

/** A user's picture; where it can be pressed, with a badge that says so. */
export const EditableAvatar = observer(function EditableAvatar({
  user,
  size,
  icon,
  onPress,
}: EditableAvatarProps) {
  const { username, avatar } = user;
  const picture = <UserAvatarView {...{ username, avatar, size }} />;
  if (!onPress) return picture;
  return (
    <PressTarget aria-label={username} onPress={onPress}>
      {picture}
      <View style={styles.badge}>
        <Glyph family="MATERIALCOMMUNITYICONS" name={icon} size={18} color="white" />
      </View>
    </PressTarget>
  );
});

const styles = StyleSheet.create({
  badge: {
    position: 'absolute',
    right: -6,
    bottom: -6,
    width: 32,
    height: 32,
    borderRadius: 16,
    borderWidth: 2,
    borderColor: 'white',
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.secondary,
  },
});
