import { clamp } from '../../core/utils/NumberUtils';
import { trimInvisible } from '../../core/utils/StringUtils';

const MAX_NAME_LENGTH = 20;
const MAX_POOL = 9999;

/** Removes blanks and invisible characters at both ends of a name, and cuts it if it is too long. */
export function sanitiseString(text: string): string {
  let name = '';
  for (const sign of splitSigns(trimInvisible(text))) {
    if (name.length + sign.length > MAX_NAME_LENGTH) break;
    name += sign;
  }
  return trimInvisible(name);
}

/** Reads the number at the start of a text. The result is always a valid size for the pool. */
export const sanitiseInt = (text: string): number => clamp(Number.parseInt(text, 10) || 0, 1, MAX_POOL);

/**
 * Splits a text into characters as people see them. A letter with its accents, for example, counts as one.
 */
function splitSigns(text: string): string[] {
  if (!('Segmenter' in Intl)) return Array.from(text);
  return Array.from(new Intl.Segmenter().segment(text), ({ segment }) => segment);
}
