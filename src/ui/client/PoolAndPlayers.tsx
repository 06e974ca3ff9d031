import { observer } from 'mobx-react-lite';
import { StyleSheet, Text, type TextStyle, View } from 'react-native';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import * as TextUtils from '../../modules/locale/TextUtils';
import { Styles } from '../theme/Styles';

interface PoolAndPlayersProps {
  readonly pool: number;
  readonly numPlayers: number;
  readonly color: string;
  /** The font of the number that says how large the pool is. */
  readonly font: TextStyle;
}

/** The text inside the ring that stands for a table: the size of the pool and the number of players. */
export const PoolAndPlayers = observer(function PoolAndPlayers({
  pool,
  numPlayers,
  color,
  font,
}: PoolAndPlayersProps) {
  const { TABLE_POOL, TABLE_PLAYERS } = LanguageTranslations;
  return (
    <>
      <Text style={[styles.caption, { color }]}>{TABLE_POOL}</Text>
      <Text style={[font, styles.size, { color }]}>{pool}</Text>
      <View style={[styles.line, { backgroundColor: Styles.withOpacity(color, 0.4) }]} />
      <Text style={[styles.caption, { color }]}>
        {TextUtils.interpolate(TABLE_PLAYERS, { count: numPlayers })}
      </Text>
    </>
  );
});

const styles = StyleSheet.create({
  /**
   * The size of the captions is fixed, because the ring around them doesn't grow if the user chooses a bigger
   * font.
   */
  caption: { fontFamily: 'Roboto, System', fontSize: 10, lineHeight: 12 },
  size: { fontWeight: 'bold', lineHeight: 26 },
  line: { width: 28, height: 1, marginVertical: 1 },
});
