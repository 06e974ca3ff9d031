/*
 * Checks which side's fraction is rounded up when three scores have to total zero.
 */
import { expect, test } from 'vitest';
import { roundScores } from './roundScores';

test('a deal worth −40, 20 and 20 is shown as that, though the scores before it were rounded', () => {
  const before = roundScores([-8 / 3, 16 / 3, -8 / 3]);
  expect(before.shown).toEqual([-3, 6, -3]);
  expect(roundScores([-128 / 3, 76 / 3, 52 / 3], before).shown).toEqual([-43, 26, 17]);
});

test('a whole score is shown as it is, even if the change would be more exact with another one', () => {
  const before = { exact: [256, -20, -236], shown: [22, -2, -20] };
  // Rounded down, the first side's change falls 8 twelfths short and the third's only 4, but 9 is
  // whole, so −15⅓ goes up.
  expect(roundScores([9, 19 / 3, -46 / 3], before).shown).toEqual([9, 6, -15]);
});
