import type { Card } from '../model/Card';
import type { Player } from '../model/Player';
import type { Round } from '../model/Round';

/**
 * Whether the seat is the dummy, which nobody owns in a game for two: seat 1 in one deal, seat 2 in the next.
 * In all-pass deals the dummy doesn't take part.
 */
export function isDummy(player: Player, round: Pick<Round, 'convention' | 'roundNum'>): boolean {
  return round.convention.numPlayers === 2 && player === (round.roundNum % 2 === 0 ? 1 : 2);
}

/** In a game for two: the seat that is neither seat 0 nor the dummy. */
export const otherLiveSeat = (round: Pick<Round, 'convention' | 'roundNum'>): Player =>
  isDummy(1, round) ? 2 : 1;

/** Lists the cards that a seat has played. With `open`, the trick in progress counts as well. */
export function getMovedCards(player: Player, round: Round, open: boolean): Card[] {
  return round.turn_history
    .filter((turn) => open || turn.take !== undefined)
    .flatMap((turn) => turn.moves.filter((move) => move.owner === player).map((move) => move.card));
}
