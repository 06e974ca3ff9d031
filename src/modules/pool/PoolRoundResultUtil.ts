import type { Convention } from '../../core/model/Convention';
import { roundTo } from '../../core/utils/NumberUtils';
import { BySide } from '../game/BySide';
import { Side } from '../game/Side';
import type { PoolAmounts, PoolColumn } from './PoolSideResult';

/** The column in which a side writes its whists on another one. */
export function getWhistColumn(from: Side, on: Side, numPlayers: number): PoolColumn {
  if (numPlayers === 2) return 'whistCross';
  if (Side.getNext(from, numPlayers) === on) return 'whistNext';
  return Side.getNext(on, numPlayers) === from ? 'whistPrev' : 'whistCross';
}

/** What a side wins, in whists, when all settle what they have written. Not rounded. */
function calcScore(results: BySide<PoolAmounts>, side: Side, convention: Convention): number {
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

/**
 * What each side wins, to so many decimal places. What rounding leaves over goes to the highest score, so that all
 * add up to nothing.
 */
export function settle(
  results: BySide<PoolAmounts>,
  convention: Convention,
  decimalPlaces: number,
): BySide<number> {
  const sides = Side.ALL.filter((side) => results[side]);
  // Counted in units of the last place shown, which add up without a remainder.
  const scale = 10 ** decimalPlaces;
  const units = sides.map((side) =>
    Math.round(roundScore(calcScore(results, side, convention), decimalPlaces) * scale),
  );
  const rest = units.reduce((sum, unit) => sum + unit, 0);
  const highest = Math.max(...units.map(Math.abs));
  const bearer = units.findIndex((unit) => Math.abs(unit) === highest);
  return BySide.create(sides, (side) => {
    const i = sides.indexOf(side);
    return (units[i] - (i === bearer ? rest : 0)) / scale;
  });
}

/** What sums of halves and thirds are off by does not turn a half. */
const roundScore = (score: number, decimalPlaces: number): number =>
  roundTo(Number(score.toFixed(9)), decimalPlaces);
