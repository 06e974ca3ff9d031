import type { Card } from '../model/Card';
import { Player } from '../model/Player';
import type { Round } from '../model/Round';
import { getMovedCards } from './PlayerUtils';

/** The cards out of play: those of taken tricks, seat after seat, then the talon's as all-pass play shows them. */
export function getOutCards(round: Round): Card[] {
  const moved = Player.ALL.flatMap((player) => getMovedCards(player, round, false));
  const isTalonShown = round.is_allpass && round.convention.pass_show_talon;
  const shown = isTalonShown ? round.talon.slice(0, round.turn === 0 ? 1 : 2) : [];
  return [...new Set([...moved, ...shown])];
}
