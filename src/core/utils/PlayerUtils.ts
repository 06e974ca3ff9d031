import type { Card } from '../model/Card';
import type { Player } from '../model/Player';
import type { Round } from '../model/Round';

/** The empty seat of a two-player game, 1 and 2 by turns. Its cards leave play in an all-pass deal. */
export function isDummy(player: Player, round: Pick<Round, 'convention' | 'roundNum'>): boolean {
  return round.convention.numPlayers === 2 && player === (round.roundNum % 2 === 0 ? 1 : 2);
}

/** The seat that plays against seat 0 when two play all-pass. */
export const otherLiveSeat = (round: Pick<Round, 'convention' | 'roundNum'>): Player =>
  isDummy(1, round) ? 2 : 1;

/** The cards a seat has played; `open` counts the trick in progress too. */
export function getMovedCards(player: Player, round: Round, open: boolean): Card[] {
  return round.turn_history
    .filter((turn) => open || turn.take !== undefined)
    .flatMap((turn) => turn.moves.filter((move) => move.owner === player).map((move) => move.card));
}
