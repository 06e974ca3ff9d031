import { round } from './svg';
import glyphs from './type/glyphs.json';

type Typeface = keyof typeof glyphs;

interface Glyph {
  readonly d: string;
  readonly box: readonly number[];
  readonly advance: number;
}

/** The texts in the corners of the cards from seven to ace. */
export const RANKS = ['7', '8', '9', '10', 'J', 'Q', 'K', 'A'] as const;

/**
 * Draws a text, centred at `x` and with its baseline at `y`. `height` is the height of a "7" in this size. If
 * the text is wider than `width`, it is made narrower.
 */
export function letters(
  typeface: Typeface,
  text: string,
  x: number,
  y: number,
  height: number,
  width: number,
  look: string,
): string {
  const face = glyphs[typeface] as Readonly<Record<string, Glyph>>;
  const scale = height / -face['7']!.box[1]!;
  // Letters like "Q" may extend below the baseline by a tenth of the height, but no further: the suit sign is
  // there.
  const [top, foot] = [face[text[0]!]!.box[1]!, face[text[0]!]!.box[3]!];
  const hangs = foot * scale > height / 10;
  const down = hangs ? (height * 1.1) / (foot - top) : scale;
  const drop = hangs ? y + height / 10 - foot * down : y;
  let left = 0;
  const parts = [...text].map((letter) => {
    const glyph = face[letter]!;
    const start = left - glyph.box[0]!;
    left = start + glyph.box[2]! + 60;
    return `<path transform="translate(${round(start)} 0)" d="${glyph.d}"/>`;
  });
  const total = left - 60;
  const across = Math.min(scale, width / total);
  return `<g transform="translate(${round(x - (total * across) / 2)} ${round(drop)}) scale(${across.toFixed(4)} ${down.toFixed(4)})" ${look}>${parts.join('')}</g>`;
}
