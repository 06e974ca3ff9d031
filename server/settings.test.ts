import { expect, test } from 'vitest';
import { readAppSettings, readSettings } from './settings';

const readAll = (env: Record<string, string>) => ({ ...readSettings(env), ...readAppSettings(env) });

test('an empty setting counts as missing, except that DRAVIK_APP then turns the app off', () => {
  const names = ['PORT', 'HOST', 'DRAVIK_ADDRESS', 'DRAVIK_DATA', 'DRAVIK_SENDMAIL', 'VITE_DATA_HOST'];
  expect(readAll(Object.fromEntries(names.map((name) => [name, ''])))).toEqual(readAll({}));
  expect(readSettings({})).toMatchObject({ port: 4173, host: '127.0.0.1' });
  expect(readSettings({ DRAVIK_APP: '' }).appFolder).toBeUndefined();
});

test.each([
  ['DRAVIK_ADDRESS', 'cards.example.org/', { publicUrl: 'https://cards.example.org' }],
  ['DRAVIK_ADDRESS', 'https:/cards.example.org', { publicUrl: 'https://cards.example.org' }],
  ['DRAVIK_ADDRESS', 'http://Example.org:8080/cards/', { publicUrl: 'http://example.org:8080/cards' }],
  ['DRAVIK_ADDRESS', 'localhost:4173', { publicUrl: 'http://localhost:4173' }],
  ['VITE_DATA_HOST', 'https://example.org:8080', { VITE_DATA_HOST: 'example.org:8080' }],
  ['VITE_WEBSITE', 'https://example.org/', { VITE_WEBSITE: 'example.org' }],
  ['VITE_REPORTS_ADDRESS', 'example.org/x/', { VITE_REPORTS_ADDRESS: 'https://example.org/x' }],
  ['VITE_ADS_PAGE', 'example.org/?unit=1', { VITE_ADS_PAGE: 'https://example.org/?unit=1' }],
])('%s=%s', (name, text, settings) => {
  expect(readAll({ [name]: text })).toMatchObject(settings);
});

test.each([
  ['PORT', '80a'],
  ['DRAVIK_ADDRESS', 'my cards'],
  ['DRAVIK_DATA', '~/cards'],
  ['DRAVIK_SENDMAIL', 'no-such-program -f cards@example.org'],
  ['DRAVIK_BOTS', 'yes'],
  ['VITE_SUPPORT_EMAIL', 'example.org'],
])('%s=%s is refused with an error that names the setting', (name, text) => {
  expect(() => readAll({ [name]: text })).toThrow(`${name} should be`);
});
