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
  /** The icon on the badge, which shows what pressing the picture does. */
  readonly icon: GlyphName;
  /** Called when the picture is pressed. Without it, the picture is not a button and has no badge. */
  readonly onPress?: (() => void) | undefined;
}

/** A user's picture that may work as a button. */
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
