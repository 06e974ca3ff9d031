import type { Convention } from '../../core/model/Convention';
import { BySide } from '../game/BySide';
import type { Side } from '../game/Side';
import { getWhistColumn } from './PoolRoundResultUtil';
import { NO_POINTS, type PoolAmounts } from './PoolSideResult';

interface AdjustmentInput {
  /** What the deal itself brings. */
  readonly sideResults: BySide<PoolAmounts>;
  /** The pools before the deal. */
  readonly poolBySide: BySide<number>;
  readonly convention: Convention;
  readonly sides: readonly Side[];
}

/**
 * The lines of a deal with no pool above the game's size. What is too much helps the others, the one nearest to
 * closing first, who pay for it in whists; what nobody can take comes off the own heap. Under Leningrad pools
 * know no bound.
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
      // Nobody gives to himself: the giver's own pool is full by now, as is that of whoever gave before.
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
