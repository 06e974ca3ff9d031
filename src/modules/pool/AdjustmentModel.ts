import type { Convention } from '../../core/model/Convention';
import { BySide } from '../game/BySide';
import type { Side } from '../game/Side';
import { getWhistColumn } from './PoolRoundResultUtil';
import { NO_POINTS, type PoolAmounts } from './PoolSideResult';

interface AdjustmentInput {
  /** What each side has earned in the deal. */
  readonly sideResults: BySide<PoolAmounts>;
  /** The pool of each side before the deal. */
  readonly poolBySide: BySide<number>;
  readonly convention: Convention;
  readonly sides: readonly Side[];
}

/**
 * Shares out pool points that a side has no room for. Returns what the sides finally write for the deal.
 *
 * No pool can grow beyond the size that the players have chosen (`convention.pool`). If a side earns more,
 * the excess goes into the pools of the others, beginning with the fullest one. They pay for it: the giver
 * gets whists against them, 10 for each point. If all pools are full, the rest is subtracted from the giver's
 * own heap instead.
 *
 * For example, the pools have a size of 11 and hold 10, 9 and 5 points. Now South makes a contract of eight,
 * which is worth 6 points. South has room for 1, West for 2, and East gets the remaining 3:
 *
 *              pool before   added   pool after   South's whists
 *     South    10            1       11
 *     West      9            2       11           20 against West
 *     East      5            3        8           30 against East
 *
 * Under the Leningrad rules pools have no limit, so nothing is shared out.
 */
export function adjust({ sideResults, poolBySide, convention, sides }: AdjustmentInput): BySide<PoolAmounts> {
  const getPool = (side: Side) => poolBySide[side] ?? 0;
  const getGain = (side: Side) => sideResults[side]?.pool ?? 0;
  const getExcess = (side: Side) => getPool(side) + getGain(side) - convention.pool;

  const givers = sides.filter((side) => getGain(side) > 0 && getExcess(side) > 0);
  if (convention.name === 'Leningrad' || givers.length === 0) return sideResults;

  const lines = new Map(sides.map((side) => [side, { ...(sideResults[side] ?? NO_POINTS) }]));
  const helpQueue = sides
    .filter((side) => getPool(side) < convention.pool)
    .sort((a, b) => getPool(b) - getPool(a));

  for (const giver of givers) {
    const own = lines.get(giver)!;
    let excess = getExcess(giver);
    own.pool -= excess;
    for (const side of helpQueue) {
      const line = lines.get(side)!;
      // What a side has earned itself goes into its pool first. That may leave no room for the points of
      // others.
      const given = Math.min(excess, Math.max(0, Math.trunc(convention.pool - getPool(side) - line.pool)));
      if (given === 0) continue;
      excess -= given;
      line.pool += given;
      own[getWhistColumn(giver, side, sides.length)] += convention.poolToWhist * given;
    }
    own.heap -= excess;
  }
  return BySide.create(sides, (side) => lines.get(side)!);
}
