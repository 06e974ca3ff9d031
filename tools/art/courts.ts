import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';

/** The inks of the engraved court figures. */
export interface Inks {
  readonly gold: string;
  readonly red: string;
  readonly blue: string;
  readonly black: string;
  readonly line: string;
  /** Width of the lines, 1300 to the width of a card. */
  readonly weight: number;
}

/** Upper half of a court figure in a field 1300 wide and 2000 high; the lower half is the same, turned. */
export const COURT_WIDTH = 1300;
export const COURT_HEIGHT = 2000;

const source = readFileSync(
  createRequire(import.meta.url).resolve('@letele/playing-cards/dist/index.esm.js'),
  'utf8',
);

/** The layers of a figure, from the first printed to the last: gold, red, blue, black, lines, fine lines. */
const LAYERS = ['b', 'c', 'd', 'e', 'f', 'g'] as const;

/** Draws a court figure (suit letter and rank letter, "S-K") in the given inks. */
export function court(name: string, inks: Inks, fineLines = false): string {
  const [gold, red, blue, black, lines, fine] = LAYERS.map((layer) => outlines(name, layer));
  const stroke = (d: string, width: number) =>
    `<path d="${d}" fill="none" stroke="${inks.line}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"/>`;
  return [
    `<path d="${gold}" fill="${inks.gold}"/>`,
    `<path d="${red}" fill="${inks.red}"/>`,
    `<path d="${blue}" fill="${inks.blue}"/>`,
    `<path d="${black}" fill="${inks.black}"/>`,
    stroke(lines!, inks.weight),
    fineLines ? stroke(fine!, inks.weight / 2) : '',
  ].join('');
}

/** The path of one layer, as the package has it. */
function outlines(name: string, layer: string): string {
  const start = source.indexOf(`id: "${name}_svg__${layer}"`);
  return /\bd: "([^"]*)"/.exec(source.slice(start))![1]!;
}
