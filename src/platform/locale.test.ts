import { afterEach, expect, test, vi } from 'vitest';
import { deviceLocale } from './locale';

afterEach(() => vi.unstubAllGlobals());

test.each([
  [{ languages: ['ru-RU', 'en'] }, 'ru_RU'],
  [{ languages: [] }, undefined],
  [undefined, undefined],
])('%j is %s', (navigator, locale) => {
  vi.stubGlobal('navigator', navigator);
  expect(deviceLocale()).toBe(locale);
});
