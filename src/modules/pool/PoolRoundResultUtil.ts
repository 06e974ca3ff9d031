import type { Convention } from '../../core/model/Convention';
import type { BySide } from '../game/BySide';
import { Side } from '../game/Side';
import type { PoolAmounts, PoolColumn } from './PoolSideResult';

/** Returns the column in which the side `from` writes its whists against the side `on`. */
export function getWhistColumn(from: Side, on: Side, numPlayers: number): PoolColumn {
  if (numPlayers === 2) return 'whistCross';
  if (Side.getNext(from, numPlayers) === on) return 'whistNext';
  return Side.getNext(on, numPlayers) === from ? 'whistPrev' : 'whistCross';
}

/**
 * Computes a side's exact score in whists, as if the game ended now. It is the sum of two parts:
 *
 * - the whists that the side has won from the others, minus the whists that the others have won from it
 * - the side's lead over the others in pool and heap, converted to whists and divided by the number of
 *   players
 */
export function calcScore(results: BySide<PoolAmounts>, side: Side, convention: Convention): number {
  const sides = Side.ALL.filter((other) => results[other]);
  if (sides.length < 2) throw new Error('numPlayers out of bounds');

  let whists = 0;
  let points = 0;
  for (const other of sides) {
    if (other === side) continue;
    const [own, theirs] = [results[side]!, results[other]!];
    whists += own[getWhistColumn(side, other, sides.length)];
    whists -= theirs[getWhistColumn(other, side, sides.length)];
    points += (own.pool - theirs.pool) * convention.poolToWhist;
    points -= (own.heap - theirs.heap) * convention.heapToWhist;
  }
  // Dividing before adding up would cause floating-point errors, because thirds can't be stored exactly.
  return whists + points / convention.numPlayers;
}
