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

/** What a side wins, in whists, when all settle what they have written on each other. Not rounded. */
export function calcScore(results: BySide<PoolAmounts>, side: Side, convention: Convention): number {
  const sides = Side.ALL.filter((other) => results[other]);
  const { poolToWhist, heapToWhist } = convention;
  if (sides.length < 2) throw new Error('numPlayers out of bounds');

  /** The whists of one side on another, its pool and heap included. */
  const claim = (from: Side, on: Side): number => {
    const line = results[from] as PoolAmounts;
    const settled = (line.pool * poolToWhist - line.heap * heapToWhist) / convention.numPlayers;
    return line[getWhistColumn(from, on, sides.length)] + settled;
  };
  return sides
    .filter((other) => other !== side)
    .reduce((score, other) => score + claim(side, other) - claim(other, side), 0);
}
