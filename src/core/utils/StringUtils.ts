import { random } from '../../platform/random';

/** What shows nothing on the screen: white space, and the blanks that are no white space to the language. */
const INVISIBLE_ENDS = /^[\s\u180e\u200b\u2800]+|(?<![\s\u180e\u200b\u2800])[\s\u180e\u200b\u2800]+$/g;

export const trimInvisible = (text: string): string => text.replace(INVISIBLE_ENDS, '');

export function randomNumericString(length: number): string {
  return Array.from({ length }, () => Math.floor(random() * 10)).join('');
}
