import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';

/** The colours in which a court figure is drawn. */
export interface Inks {
  readonly gold: string;
  readonly red: string;
  readonly blue: string;
  readonly black: string;
  readonly line: string;
  /** The width of the lines, in units of `COURT_WIDTH`. */
  readonly weight: number;
}

/** The size of a court figure. Only its upper half is drawn; the lower half is the same, upside down. */
export const COURT_WIDTH = 1300;
export const COURT_HEIGHT = 2000;

const source = readFileSync(
  createRequire(import.meta.url).resolve('@letele/playing-cards/dist/index.esm.js'),
  'utf8',
);

/** The layers of a figure in the package, from bottom to top: gold, red, blue, black, lines, fine lines. */
const LAYERS = ['b', 'c', 'd', 'e', 'f', 'g'] as const;

/** Draws a court figure in these colours. `name` is the suit and the rank, for example "S-K". */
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

/** Returns the SVG path of one layer of a court figure, as the package has it. */
function outlines(name: string, layer: string): string {
  const start = source.indexOf(`id: "${name}_svg__${layer}"`);
  return /\bd: "([^"]*)"/.exec(source.slice(start))![1]!;
}
