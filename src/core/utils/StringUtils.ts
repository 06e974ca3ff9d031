import { random } from '../../platform/random';

/** What shows nothing on the screen: white space, and the blanks that are no white space to the language. */
const INVISIBLE = '[\\s\\u180e\\u200b\\u2800]+';
const LEADING = new RegExp(`^${INVISIBLE}`);
const TRAILING = new RegExp(`${INVISIBLE}$`);

export const ltrimInvisible = (text: string): string => text.replace(LEADING, '');
export const rtrimInvisible = (text: string): string => text.replace(TRAILING, '');
export const trimInvisible = (text: string): string => ltrimInvisible(rtrimInvisible(text));

export function randomNumericString(length: number): string {
  return Array.from({ length }, () => Math.floor(random() * 10)).join('');
}
