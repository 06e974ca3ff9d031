import { Card } from '../model/Card';
import { Player } from '../model/Player';
import type { Round } from '../model/Round';
import type { Suit } from '../model/Suit';
import { getMovedCards } from './PlayerUtils';

/**
 * Lists the cards of complete tricks and, in all-pass play, the talon cards turned up so far. If `suit` is set,
 * lists only the cards of that suit, from low to high.
 */
export function getOutCards(round: Round, suit?: Suit): Card[] {
  const moved = Player.ALL.flatMap((player) => getMovedCards(player, round, false));
  const isTalonShown = round.is_allpass && round.convention.pass_show_talon;
  const shown = isTalonShown ? round.talon.slice(0, round.turn === 0 ? 1 : 2) : [];
  const out = [...new Set([...moved, ...shown])];
  if (suit === undefined) return out;
  return Card.ofSuit(out, suit).sort((a, b) => a - b);
}
