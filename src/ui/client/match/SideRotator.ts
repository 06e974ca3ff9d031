import { Side } from '../../../modules/game/Side';

export interface Rotation {
  readonly numPlayers: number;
  /** Where the server has seated the user. None before that: then nothing is turned. */
  readonly selfSide: Side | undefined;
}

/** Where a side of the server's lies on the user's screen. */
export const rotateSide = (side: Side, rotation: Rotation): Side => rotate(side, rotation, -1);

/** What the server calls a side of the user's screen. */
export const rotateSideBack = (side: Side, rotation: Rotation): Side => rotate(side, rotation, 1);

function rotate(side: Side, { numPlayers, selfSide }: Rotation, direction: 1 | -1): Side {
  if (!selfSide) return side;
  const sides = Side.ofTable(numPlayers);
  const turn = sides.indexOf(selfSide);
  if (turn === -1) throw new Error(`nobody sits ${selfSide} at a table for ${numPlayers}`);
  const place = sides.indexOf(side);
  // Two who face each other see everything from opposite sides; at a table for three nobody sits North.
  if (place === -1) return selfSide === 'North' ? Side.opposite(side) : side;
  return sides[(place + direction * turn + numPlayers) % numPlayers];
}
