import { expect, test } from 'vitest';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import { interpolate } from '../../modules/locale/TextUtils';
import * as ArrayUtils from './ArrayUtils';
import * as NumberUtils from './NumberUtils';
import { withTimeout } from './PromiseUtils';
import { trimInvisible } from './StringUtils';
import { HMS, timeAgo } from './TimeFormatUtils';
import { toReadable } from './toReadable';

const TEN = [0, 1, 2, 3, 4, 5, 6, 7, 8, 9];

test.each([
  ['rounding a number barely above a whole one', () => NumberUtils.roundTo(2.0025, 3), 2],
  ['rounding a number further above it', () => NumberUtils.roundTo(2.0046, 3), 2.005],
  ['rounding a negative half', () => NumberUtils.roundTo(-1.25, 1), -1.3],
  ['rounding a tiny negative number', () => NumberUtils.roundTo(-0.01, 1), 0],
  ['median of an odd count', () => ArrayUtils.getMedian([10, 9, 1]), 9],
  ['median of an even count', () => ArrayUtils.getMedian([4, 1, 2, 10]), 3],
  ['average of nothing', () => ArrayUtils.getAverage([]), 0],
  ['three items of ten', () => ArrayUtils.every(TEN, 3), [0, 5, 9]],
  ['four items of ten', () => ArrayUtils.every(TEN, 4), [0, 3, 6, 9]],
  ['one item of ten', () => ArrayUtils.every(TEN, 1), [0]],
  [
    'all selections of two',
    () => ArrayUtils.subsets(['a', 'b', 'c', 'd'], 2).map((pair) => pair.join('')),
    ['ba', 'ca', 'cb', 'da', 'db', 'dc'],
  ],
  [
    'seconds as a time',
    () => [3661, 3600, 65, 5, 0].map(HMS),
    ['1:01:01', '1:00:00', '1:05', '0:05', '0:00'],
  ],
  ['invisible characters at both ends', () => trimInvisible('\u200b a b\u2800 '), 'a b'],
  ['a very long gap, which must not take long', () => trimInvisible(`a${' '.repeat(1e6)}b`).length, 1e6 + 2],
  [
    'a value with a type',
    () => toReadable({ type: 'ASK', data: { type: 'CLIENT_MOVE', availableCards: [1, 5] }, id: 7 }),
    'ASK(CLIENT_MOVE([1,5]),7)',
  ],
])('%s', (_, read, expected) => {
  expect(read()).toEqual(expected);
});

test('a date is some time ago', () => {
  LanguageTranslations.locale = 'en';
  const ago = [25, 1.5, 0.5].map((hours) => timeAgo(new Date(Date.now() - hours * 3_600_000)));
  const { LABEL_DAYS, LABEL_HOURS, LABEL_RECENTLY } = LanguageTranslations;
  expect(ago).toEqual([
    interpolate(LABEL_DAYS, { v: 1 }),
    interpolate(LABEL_HOURS, { v: 1 }),
    LABEL_RECENTLY,
  ]);
});

test('a late promise fails, and one in time does not', async () => {
  const late = new Promise(() => {});
  await expect(withTimeout(late, 5)).rejects.toMatchObject({ code: 408, message: 'Timeout' });
  await expect(withTimeout(Promise.resolve(1), 5)).resolves.toBe(1);
});
