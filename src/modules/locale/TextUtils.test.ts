/*
 * Checks which placeholders `interpolate` fills and which it leaves as written.
 */
import { expect, test } from 'vitest';
import * as TextUtils from './TextUtils';

// In a replacement string, `$&` would turn into the matched text, but the result of a callback is
// inserted literally. `toString` exists only on the prototype, which `Object.hasOwn` ignores.
test.each([
  ['fills every placeholder with the same name', '${a} and ${b}, ${a}', { a: 'x', b: 7 }, 'x and 7, x'],
  ['leaves a placeholder without a value', 'Pass (${bid})', {}, 'Pass (${bid})'],
  ['ignores inherited fields', '${toString}', {}, '${toString}'],
  ['does not search a value for placeholders', '${a}${b}', { a: '${b}', b: '$&' }, '${b}$&'],
  ['writes an empty value and null', '[${a}][${b}]', { a: '', b: null }, '[][null]'],
  ['takes nothing else for a placeholder', '${} $a {a} ${a', { a: 'x' }, '${} $a {a} ${a'],
  ['turns no text into an empty one', undefined, { a: 'x' }, ''],
])('%s', (_, text, values, filled) => {
  expect(TextUtils.interpolate(text, values)).toBe(filled);
});
