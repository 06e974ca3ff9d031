import { expect, test } from 'vitest';
import { sanitiseInt, sanitiseString } from './settingInput';

test.each([
  ['  Anna \u2800', 'Anna'],
  ['\u200b \u180e', ''],
  ['abcdefghijklmnopqrstuvwxyz', 'abcdefghijklmnopqrst'],
  ['nineteen letters ok and more', 'nineteen letters ok'],
  ['nineteen letters ok😀', 'nineteen letters ok'],
  ['eighteen letters e\u0301e\u0301', 'eighteen letters e\u0301'],
])('the name "%s" is kept as "%s"', (typed, name) => {
  expect(sanitiseString(typed)).toBe(name);
});

test.each([
  ['25', 25],
  ['12 deals', 12],
  ['', 1],
  ['-3', 1],
  ['123456', 9999],
])('the pool "%s" is kept as %i', (typed, pool) => {
  expect(sanitiseInt(typed)).toBe(pool);
});
