import { clamp } from '../../core/utils/NumberUtils';
import { trimInvisible } from '../../core/utils/StringUtils';

const MAX_NAME_LENGTH = 20;
const MAX_POOL = 9999;

/** A name without blanks at its ends, short enough for the table. */
export function sanitiseString(text: string): string {
  let name = '';
  for (const sign of splitSigns(trimInvisible(text))) {
    if (name.length + sign.length > MAX_NAME_LENGTH) break;
    name += sign;
  }
  return trimInvisible(name);
}

/** The number that the text begins with, brought within what a pool can be. */
export const sanitiseInt = (text: string): number => clamp(Number.parseInt(text, 10) || 0, 1, MAX_POOL);

/** As a reader sees them: an accent or a flag is one sign with what it belongs to. */
function splitSigns(text: string): string[] {
  if (!('Segmenter' in Intl)) return Array.from(text);
  return Array.from(new Intl.Segmenter().segment(text), ({ segment }) => segment);
}
