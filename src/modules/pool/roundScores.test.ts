import { expect, test } from 'vitest';
import { roundScores } from './roundScores';

test('a deal worth −40, 20 and 20 is shown as that, though the scores before it were rounded', () => {
  const before = roundScores([-8 / 3, 16 / 3, -8 / 3]);
  expect(before.shown).toEqual([-3, 6, -3]);
  expect(roundScores([-128 / 3, 76 / 3, 52 / 3], before).shown).toEqual([-43, 26, 17]);
});
