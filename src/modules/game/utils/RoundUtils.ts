import type { Player } from '../../../core/model/Player';
import { Side } from '../Side';

/** The seats of the sides in the order South, West, North, East. */
function seats(numPlayers: number, roundNum: number): readonly Player[] | undefined {
  switch (numPlayers) {
    case 2:
      // The third hand lies West and East by turns.
      return roundNum % 2 === 0 ? [0, 1, 2, 3] : [0, 3, 1, 2];
    case 3:
      return [0, 1, 3, 2];
    case 4:
      return [4, 5, 6, 7].map((place) => (place - (roundNum % 4)) % 4);
    default:
      return undefined;
  }
}

/** The seat of a side in the deal of that number; 3 when it sits the deal out. */
export function toPlayer(side: Side, numPlayers: number, roundNum: number): Player {
  const player = seats(numPlayers, roundNum)?.[Side.ALL.indexOf(side)];
  if (player === undefined) throw new Error(`bad value for players: ${numPlayers}, ${side}`);
  return player;
}

/** The side of a seat in the deal of that number. */
export const toSide = (player: Player, numPlayers: number, roundNum: number): Side | undefined =>
  Side.ALL.find((side) => toPlayer(side, numPlayers, roundNum) === player);
