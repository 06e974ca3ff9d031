import { observer } from 'mobx-react-lite';
import { StyleSheet, Text, View } from 'react-native';
import type { Player } from '../../../core/model/Player';
import type { Turn } from '../../../core/model/Turn';
import { LanguageTranslations } from '../../../modules/locale/LanguageTranslations';
import { Glyph } from '../../components/Glyph';
import { cardName } from '../../round/display/cardName';
import { Colors } from '../../theme/Colors';
import { Styles } from '../../theme/Styles';
import { CardText } from './CardText';
import { LogRow, logFont } from './LogRow';

interface TrickRowProps {
  readonly turn: Turn;
  readonly number: number;
  /** The seats in the order of their columns in the log. */
  readonly seats: readonly Player[];
}

/** One trick in the log of a deal: everybody's card, with arrows for who led and who took the trick. */
export const TrickRow = observer(function TrickRow({ turn, number, seats }: TrickRowProps) {
  return (
    <LogRow>
      {seats.map((player) => (
        <TrickCell key={player} turn={turn} player={player} />
      ))}
      <Text style={[styles.number, Styles.fonts.font_10]}>{number}</Text>
    </LogRow>
  );
});

const ICON_SIZE = 14;

const TrickCell = observer(function TrickCell({ turn, player }: { turn: Turn; player: Player }) {
  const move = turn.moves.find(({ owner }) => owner === player);
  if (!move) return <View role="cell" style={styles.cell} />;
  const isFirst = turn.first === player;
  const isTake = turn.take === player;
  const spoken = [
    cardName(move.card),
    isFirst && withoutColon(LanguageTranslations.TURN_INFO_FIRST),
    isTake && withoutColon(LanguageTranslations.TURN_INFO_TAKE),
  ];
  return (
    <View role="cell" aria-label={spoken.filter(Boolean).join(', ')} style={styles.cell}>
      <Text style={[styles.card, logFont()]}>
        <CardText card={move.card} />
      </Text>
      {isFirst && <Glyph name="arrow-redo" size={ICON_SIZE} color={Colors.muted} />}
      {isTake && <Glyph name="arrow-undo" size={ICON_SIZE} color={Colors.muted} />}
      {!isFirst && !isTake && <View style={styles.blank} />}
    </View>
  );
});

const withoutColon = (label: string): string => label.replace(/:\s*$/, '');

const styles = StyleSheet.create({
  cell: {
    flex: 1,
    minWidth: 0,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 2,
  },
  card: { color: Colors.text },
  /** Keeps the cards of a column in line. */
  blank: { width: ICON_SIZE },
  number: { position: 'absolute', top: 4, left: 10, color: Colors.muted },
});
