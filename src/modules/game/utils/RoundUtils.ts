import type { Player } from '../../../core/model/Player';
import { Side } from '../Side';

/** Returns the seats of South, West, North and East, in this order. */
function seats(numPlayers: number, roundNum: number): readonly Player[] | undefined {
  switch (numPlayers) {
    case 2:
      // The dummy lies West in one deal and East in the next.
      return roundNum % 2 === 0 ? [0, 1, 2, 3] : [0, 3, 1, 2];
    case 3:
      return [0, 1, 3, 2];
    case 4:
      return [4, 5, 6, 7].map((place) => (place - (roundNum % 4)) % 4);
    default:
      return undefined;
  }
}

/** Returns the seat of a side in a certain deal of the game, or 3 if the side doesn't play in that deal. */
export function toPlayer(side: Side, numPlayers: number, roundNum: number): Player {
  const player = seats(numPlayers, roundNum)?.[Side.ALL.indexOf(side)];
  if (player === undefined) throw new Error(`bad value for players: ${numPlayers}, ${side}`);
  return player;
}

/** Returns the side of a seat in a certain deal of the game. */
export const toSide = (player: Player, numPlayers: number, roundNum: number): Side | undefined =>
  Side.ALL.find((side) => toPlayer(side, numPlayers, roundNum) === player);
