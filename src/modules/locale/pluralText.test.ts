/*
 * Checks which form of a noun follows a count in each language.
 */
import { runInAction } from 'mobx';
import { expect, test } from 'vitest';
import type { Language } from './Language';
import { LanguageTranslations } from './LanguageTranslations';
import { pluralText } from './pluralText';

// `Intl.PluralRules` ignores the sign and would select 'one' for -1, so negative counts exercise
// their own branch. 111 ends in 1 but takes the same form as 11.
test.each<[Language, string, number[]]>([
  ['ru', 'сдача', [1, 21, 101, 121]],
  ['ru', 'сдачи', [2, 3, 4, 22, 34, 102]],
  ['ru', 'сдач', [0, 5, 10, 11, 12, 14, 19, 20, 25, 111, 112, 2.5, -1, -3]],
  ['en', 'deal', [1]],
  ['en', 'deals', [0, 2, 5, 11, 21, 101]],
])('%s: %s after %j', (language, noun, counts) => {
  runInAction(() => {
    LanguageTranslations.locale = language;
  });
  expect(counts.map((count) => pluralText('STATS_LABEL_DEALS', count))).toEqual(counts.map(() => noun));
});
