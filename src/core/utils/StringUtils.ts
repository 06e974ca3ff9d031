import { random } from '../../platform/random';

/** What shows nothing on the screen: white space, and the blanks that are no white space to the language. */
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

/** The beginning of a text, without the half of a character that could be neither sent nor mailed. */
export const cutText = (text: string, length: number): string =>
  text.slice(0, length).replace(/\p{Surrogate}/gu, '');
