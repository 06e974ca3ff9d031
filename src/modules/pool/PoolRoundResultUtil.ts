import type { Convention } from '../../core/model/Convention';
import type { BySide } from '../game/BySide';
import { Side } from '../game/Side';
import type { PoolAmounts, PoolColumn } from './PoolSideResult';

/** The column in which a side writes its whists on another one. */
export function getWhistColumn(from: Side, on: Side, numPlayers: number): PoolColumn {
  if (numPlayers === 2) return 'whistCross';
  if (Side.getNext(from, numPlayers) === on) return 'whistNext';
  return Side.getNext(on, numPlayers) === from ? 'whistPrev' : 'whistCross';
}

/** A side's exact score, in whists: what it would win if all sides settled now what they have written. */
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
  // Divided once, so that thirds which make a whole do so exactly.
  return whists + points / convention.numPlayers;
}
