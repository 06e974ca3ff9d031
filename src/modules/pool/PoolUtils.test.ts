/*
 * Checks the text of a score sheet column, with the amounts given deal by deal.
 */
import { expect, test } from 'vitest';
import { type PoolColumn, PoolSideResult } from './PoolSideResult';
import * as PoolUtils from './PoolUtils';

// In the case with 2.5, that amount counts as 3, so the totals run 4, 7 and 15.
test.each<[PoolColumn, readonly number[], number | null, string]>([
  ['pool', [2, 0, 0, 4, 6], 10, '2.6.<B>12. >>'],
  ['pool', [2, 0, 0, 4, 6], null, '2.6.<B>12'],
  ['heap', [0, 3, 0], 2, '3'],
  ['heap', [6, -2], null, '6.<B>4'],
  ['whistNext', [4, 2.5, 0, 8], null, '4.7.<B>15'],
  ['whistCross', [0, 0], 10, ''],
  ['whistPrev', [], null, ''],
])('%s %j with target %s reads "%s"', (column, amounts, target, text) => {
  const lines = amounts.map((amount) => PoolSideResult.create({ side: 'South', [column]: amount }));
  expect(PoolUtils.toStringValue(lines, column, target)).toBe(text);
});
