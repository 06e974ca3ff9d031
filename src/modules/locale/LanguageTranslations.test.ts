/*
 * Checks that displayed texts follow the current language and that the entries in the text files
 * are consistent.
 */
import { autorun, runInAction } from 'mobx';
import { expect, test } from 'vitest';
import type { Texts } from './Language';
import { LanguageTranslations } from './LanguageTranslations';

const files = import.meta.glob<Record<string, Texts>>('./texts/*.ts', { eager: true });
/**
 * Kept as a list of entries, because in one merged object a second entry for a key would silently
 * replace the first.
 */
const texts = Object.values(files)
  .flatMap(Object.values<Texts>)
  .flatMap(Object.entries<Texts[string]>);

test('texts that are shown change with the language', () => {
  const shown: string[] = [];
  const stop = autorun(() => shown.push(LanguageTranslations.BUTTON_CANCEL));
  runInAction(() => {
    LanguageTranslations.locale = 'ru';
  });
  // The table of texts is shared by the whole file, so the language is put back.
  runInAction(() => {
    LanguageTranslations.locale = 'en';
  });
  stop();
  expect(shown).toEqual(['CANCEL', 'ОТМЕНА', 'CANCEL']);
});

test('a key that does not exist does not compile', () => {
  // @ts-expect-error
  expect(LanguageTranslations.BUTTON_CANCLE).toBeUndefined();
});

test('each key has one entry, with the same placeholders in both languages', () => {
  // Sorted, since word order can differ between the languages. A text without placeholders gives
  // `undefined`.
  const placeholders = (text: string) => text.match(/\$\{\w+\}/g)?.sort();
  expect(texts.length).toBeGreaterThan(1000);
  expect(new Set(texts.map(([key]) => key)).size).toBe(texts.length);
  for (const [key, { en, ru }] of texts) {
    expect(placeholders(ru), key).toEqual(placeholders(en));
  }
});
