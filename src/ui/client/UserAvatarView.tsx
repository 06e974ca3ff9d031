import { observer } from 'mobx-react-lite';
import { useEffect, useReducer, useState } from 'react';
import { Image, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { isLoaded, loadInTurn } from '../../platform/pictures';
import { pictureAddress } from '../api/addresses';
import { Glyph } from '../components/Glyph';
import { Colors } from '../theme/Colors';
import { Styles } from '../theme/Styles';
import type { UserTypeAppearance } from './UserTypeAppearance';

interface UserAvatarViewProps {
  /** The URL of the picture. */
  readonly avatar?: string | null;
  readonly username: string;
  /** What to show: a user, a bot or an empty seat. By default, a user. */
  readonly appearance?: UserTypeAppearance;
  /** The diameter of the picture, in points. */
  readonly size: number;
  readonly useBorder?: boolean;
  /** Whether an empty seat is drawn on a dark background. */
  readonly lightStyle?: boolean;
}

/** Pictures up to this size, in points, have a hairline as their border. */
const SMALL = 24;
/** In pictures of at least this size, in points, the user's initials aren't bold. */
const LARGE = 60;

/** Shows a user by their picture or initials, or else a bot or an empty seat. */
export const UserAvatarView = observer(function UserAvatarView(props: UserAvatarViewProps) {
  const { avatar, username, appearance, size, useBorder = false, lightStyle = false } = props;
  const [failed, setFailed] = useState<string>();
  const [, redraw] = useReducer((times: number) => times + 1, 0);
  const address = avatar ? pictureAddress(avatar) : undefined;
  useEffect(() => (address === undefined ? undefined : loadInTurn(address, redraw)), [address]);
  const circle: ViewStyle = { width: size, height: size, borderRadius: size / 2 };
  const border = useBorder && {
    borderColor: Colors.onDark,
    borderWidth: size <= SMALL ? StyleSheet.hairlineWidth : 1,
  };

  if (appearance?.type === 'EMPTY') {
    return <View style={[circle, styles.empty, lightStyle && styles.emptyOnDark]} />;
  }
  if (appearance?.type === 'BOT') {
    return (
      <View style={[styles.container, styles.bot, circle, border]}>
        <Glyph
          family="MATERIALCOMMUNITYICONS"
          name="robot"
          size={Math.floor((2 * size) / 3)}
          color={Colors.onDark}
        />
      </View>
    );
  }
  return (
    <View style={[styles.container, styles.user, circle, border]}>
      {address !== undefined && address !== failed && isLoaded(address) ? (
        <Image
          source={{ uri: address }}
          style={{ width: size, height: size }}
          onError={() => setFailed(address)}
        />
      ) : (
        <Text
          aria-hidden
          selectable={false}
          style={[
            styles.initials,
            { fontSize: Math.floor(size / 2.5), fontWeight: size < LARGE ? '800' : '400' },
          ]}
        >
          {[...username].slice(0, 2).join('').toUpperCase()}
        </Text>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  container: { overflow: 'hidden', alignItems: 'center', justifyContent: 'center' },
  empty: { borderStyle: 'dotted', borderWidth: 2, borderColor: 'rgb(201,206,209)' },
  emptyOnDark: { borderWidth: 1, borderColor: Styles.withOpacity(Colors.onDark, 0.7) },
  bot: { backgroundColor: Styles.withOpacity('#558B2F', 0.7) },
  user: { backgroundColor: Colors.secondary },
  initials: { color: 'white', fontFamily: 'Roboto, System' },
});
