import type { Language } from './Language';
import { LanguageTranslations, type TextKey } from './LanguageTranslations';

/** What the three keys of a noun share: `STATS_LABEL_DEALS` for `STATS_LABEL_DEALS_1`, `_2_4` and `_MANY`. */
type PluralStem = TextKey extends infer Key ? (Key extends `${infer Stem}_MANY` ? Stem : never) : never;

/** The form of a noun that follows `count`, in the current language. */
export function pluralText(stem: PluralStem, count: number): string {
  return LanguageTranslations[`${stem}_${pluralForm(count, LanguageTranslations.locale)}`];
}

function pluralForm(count: number, language: Language): '1' | '2_4' | 'MANY' {
  if (language === 'en') {
    return count === 1 ? '1' : 'MANY';
  }
  const lastTwo = count % 100;
  if (lastTwo > 10 && lastTwo < 20) {
    return 'MANY';
  }
  const last = count % 10;
  if (last === 1) {
    return '1';
  }
  return last === 2 || last === 3 || last === 4 ? '2_4' : 'MANY';
}
