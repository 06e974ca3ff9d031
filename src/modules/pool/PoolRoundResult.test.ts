/*
 * Checks how exact scores become the numbers shown, with different numbers of decimal places. No
 * deal comes before, so each score is also the change.
 */
import { expect, test } from 'vitest';
import { Bid } from '../../core/model/Bid';
import { Convention } from '../../core/model/Convention';
import { PoolRoundResult } from './PoolRoundResult';

/** Returns the scores for a deal in which South is the declarer and both defenders whist. */
function score(bid: string, tricks: readonly number[], decimalPlaces: number): number[] {
  const result = new PoolRoundResult({
    gameId: '1',
    config: {
      current_bid: Bid.create(bid, 0),
      tricks,
      is_giveup: false,
      is_both_pass: false,
      is_both_whist: true,
      bidReply: new Map(),
    },
    convention: Convention.createDefault('Sochi'),
    passMultiplier: 1,
    sides: ['South', 'West', 'East'],
    players: [0, 1, 2],
    decimalPlaces,
  });
  return Object.values(result.results).map((line) => line.score);
}

// With tricks of 6, 2 and 2, South's exact score is 2 * 2 * 10 / 3 - 8 = 5.33, and each defender's
// is 4 - 20 / 3 = -2.67. In whole numbers the defenders get -3 each, so South has to show 6 for a
// sum of 0.
test.each<[string, string, readonly number[], number, readonly number[]]>([
  ['the highest score absorbs the rounding error', '006', [6, 2, 2], 0, [6, -3, -3]],
  ['one decimal place', '006', [6, 2, 2], 1, [5.4, -2.7, -2.7]],
  ['two decimal places', '006', [6, 2, 2], 2, [5.34, -2.67, -2.67]],
  ['no floating-point errors', '006', [7, 1, 2], 1, [10.7, -11.4, 0.7]],
  ['exact scores stay as they are', '010', [7, 2, 1], 1, [-290, 150, 140]],
])('%s', (_, bid, tricks, places, expected) => {
  expect(score(bid, tricks, places)).toEqual(expected);
});
