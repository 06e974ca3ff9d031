import { random } from '../../platform/random';

/** Characters that are invisible on the screen: white space, and some that `\s` doesn't include. */
const INVISIBLE = /[\s\u180e\u200b\u2800]/;

export function trimInvisible(text: string): string {
  let start = 0;
  let end = text.length;
  while (start < end && INVISIBLE.test(text[start]!)) start++;
  while (start < end && INVISIBLE.test(text[end - 1]!)) end--;
  return text.slice(start, end);
}

export function randomNumericString(length: number): string {
  return Array.from({ length }, () => Math.floor(random() * 10)).join('');
}

/** Cuts a text to `length`. Never leaves half a character (a lone surrogate), which couldn't be sent. */
export const cutText = (text: string, length: number): string =>
  text.slice(0, length).replace(/\p{Surrogate}/gu, '');
