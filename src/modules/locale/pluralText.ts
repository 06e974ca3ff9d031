import { LanguageTranslations, type TextKey } from './LanguageTranslations';

/** What the three keys of a noun share: `STATS_LABEL_DEALS` for `STATS_LABEL_DEALS_1`, `_2_4` and `_MANY`. */
type PluralStem = TextKey extends infer Key ? (Key extends `${infer Stem}_MANY` ? Stem : never) : never;

/** The form of a noun that follows `count`, in the current language. */
export function pluralText(stem: PluralStem, count: number): string {
  const kind = new Intl.PluralRules(LanguageTranslations.locale).select(count);
  // After a fraction stands the same form as after two.
  const form = kind === 'one' ? '1' : kind === 'many' ? 'MANY' : '2_4';
  return LanguageTranslations[`${stem}_${form}`];
}
