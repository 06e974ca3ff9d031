import { LanguageTranslations, type TextKey } from './LanguageTranslations';

/** The common part of a noun's keys: `STATS_LABEL_DEALS` for `STATS_LABEL_DEALS_1`, `_2_4` and `_MANY`. */
type PluralStem = TextKey extends infer Key ? (Key extends `${infer Stem}_MANY` ? Stem : never) : never;

/**
 * Returns the noun in the form that follows `count`, in the current language. Russian has the same form after
 * a negative number or a fraction as after five: "−3 вистов".
 */
export function pluralText(stem: PluralStem, count: number): string {
  const kind = count < 0 ? 'many' : new Intl.PluralRules(LanguageTranslations.locale).select(count);
  const form = kind === 'one' ? '1' : kind === 'few' ? '2_4' : 'MANY';
  return LanguageTranslations[`${stem}_${form}`];
}
