import { Side } from '../../../modules/game/Side';

export interface Rotation {
  readonly numPlayers: number;
  /**
   * The side on which the server has seated the user, or `undefined` if they have no seat. Without a seat,
   * sides are not converted.
   */
  readonly selfSide: Side | undefined;
}

/**
 * Converts a side on the server to the side on the user's screen, where a seated user is always at the
 * bottom.
 */
export const rotateSide = (side: Side, rotation: Rotation): Side => rotate(side, rotation, -1);

/** Converts a side on the user's screen to the side on the server. */
export const rotateSideBack = (side: Side, rotation: Rotation): Side => rotate(side, rotation, 1);

function rotate(side: Side, { numPlayers, selfSide }: Rotation, direction: 1 | -1): Side {
  if (!selfSide) return side;
  const sides = Side.ofTable(numPlayers);
  const turn = sides.indexOf(selfSide);
  if (turn === -1) throw new Error(`a table for ${numPlayers} has no seat at ${selfSide}`);
  const place = sides.indexOf(side);
  // Nobody ever sits on this side. At a table for three, it is North, which stays where it is. At a table for
  // two, these are West and East, which change places if the server has seated the user at North.
  if (place === -1) return selfSide === 'North' ? Side.opposite(side) : side;
  return sides[(place + direction * turn + numPlayers) % numPlayers];
}
