/*
 * Turns grids of yes-or-no cells into one SVG path with a single fill. A suit sign is looked up as
 * rows of text and handed over as a test for each cell, so the drawing loop knows nothing about
 * suits and can draw other patterns too. Without a gap the stitches of a row merge into bars; with
 * one, each stays a separate square.
 */
import type { Suit } from './suits';
import { round } from './svg';

/** The suit signs as embroidery patterns: each "#" is a stitch. */
const SIGNS: Readonly<Record<Suit, readonly string[]>> = [
  [
    '.....#.....',
    '....###....',
    '...#####...',
    '..#######..',
    '.#########.',
    '###########',
    '###########',
    '####.#.####',
    '.##..#..##.',
    '.....#.....',
    '....###....',
    '...#####...',
  ],
  [
    '....###....',
    '...#####...',
    '...#####...',
    '....###....',
    '.##..#..##.',
    '####.#.####',
    '###########',
    '####.#.####',
    '.##..#..##.',
    '.....#.....',
    '....###....',
    '...#####...',
  ],
  [
    '.....#.....',
    '....###....',
    '...#####...',
    '..###.###..',
    '.###.#.###.',
    '###.###.###',
    '.###.#.###.',
    '..###.###..',
    '...#####...',
    '....###....',
    '.....#.....',
  ],
  [
    '.###...###.',
    '#####.#####',
    '###########',
    '###########',
    '###########',
    '.#########.',
    '..#######..',
    '...#####...',
    '....###....',
    '.....#.....',
  ],
];

/**
 * Draws an embroidered suit sign, centred at the point. `gap` is the share of a stitch that is left empty.
 */
export function stitchedSign(suit: Suit, x: number, y: number, size: number, fill: string, gap = 0): string {
  const rows = SIGNS[suit];
  // The tallest signs have 12 rows, so only they fill `size`; a heart with 10 rows is 100 high at
  // size 120.
  const cell = size / 12;
  return stitches(
    (column, row) => rows[row]?.[column] === '#',
    11,
    rows.length,
    x - (11 * cell) / 2,
    y - (rows.length * cell) / 2,
    cell,
    fill,
    gap,
  );
}

/** Draws a grid of stitches, with one wherever `isStitched` returns true. */
export function stitches(
  isStitched: (column: number, row: number) => boolean,
  columns: number,
  rows: number,
  x: number,
  y: number,
  cell: number,
  fill: string,
  gap = 0,
): string {
  const parts: string[] = [];
  for (let row = 0; row < rows; row++) {
    for (let column = 0; column < columns; column++) {
      if (!isStitched(column, row)) continue;
      let run = 1;
      // Stops at the first empty cell, which the outer loop then tests again, so `isStitched` must
      // give the same answer both times.
      while (gap === 0 && column + run < columns && isStitched(column + run, row)) run++;
      // The extra 0.1 makes bars in neighbouring rows overlap, which hides hairlines between them.
      // With cells of 10, three merged stitches are 20 + 10.1 = 30.1 wide.
      const side = round(cell * (1 - gap) + (gap === 0 ? 0.1 : 0));
      parts.push(
        `M${round(x + column * cell)} ${round(y + row * cell)}h${round(cell * (run - 1) + side)}v${side}h${round(-(cell * (run - 1)) - side)}z`,
      );
      column += run - 1;
    }
  }
  return `<path d="${parts.join('')}" fill="${fill}"/>`;
}
