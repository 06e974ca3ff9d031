import { Card } from '../model/Card';
import type { Round } from '../model/Round';
import type { Suit } from '../model/Suit';
import type { Turn } from '../model/Turn';

/** The last complete trick. */
export function lastDisplayTurn(round: Round | undefined): Turn | undefined {
  if (!round) return undefined;
  return round.turn_history.findLast((turn) => turn.take !== undefined);
}

/** The suit to follow: that of the talon card turned up for this trick, or else of the card led, if any. */
export function getMoveSuit(round: Round): Suit | undefined {
  const ruling = round.is_allpass_talon_phase ? round.talon[round.turn] : round.table_cards.at(0);
  return ruling === undefined ? undefined : Card.suit(ruling);
}
