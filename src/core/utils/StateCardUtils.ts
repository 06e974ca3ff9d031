import type { Card } from '../model/Card';
import { Player } from '../model/Player';
import type { Round } from '../model/Round';
import { getMovedCards } from './PlayerUtils';

/** Lists the cards of complete tricks and, in all-pass play, the talon cards turned up so far. */
export function getOutCards(round: Round): Card[] {
  const moved = Player.ALL.flatMap((player) => getMovedCards(player, round, false));
  const isTalonShown = round.is_allpass && round.convention.pass_show_talon;
  const shown = isTalonShown ? round.talon.slice(0, round.turn === 0 ? 1 : 2) : [];
  return [...new Set([...moved, ...shown])];
}
