import { path, place } from './svg';

/** A suit: 0 spades, 1 clubs, 2 diamonds, 3 hearts. */
export type Suit = 0 | 1 | 2 | 3;
export const SUITS: readonly Suit[] = [0, 1, 2, 3];

/** The outlines of the suit signs as SVG paths, 100 units high and centred at the origin. */
export type Pips = Readonly<Record<Suit, string>>;

export const ROUND_PIPS: Pips = [
  'M0-50C10-28 45-10 45 15C45 30 34 39 22 39C14 39 8 36 4 30C5 39 9 46 18 50H-18C-9 46-5 39-4 30C-8 36-14 39-22 39C-34 39-45 30-45 15C-45-10-10-28 0-50Z',
  'M0-50A22.5 22.5 0 0 1 17-12.5A22.5 22.5 0 1 1 4 21C5 34 9 45 19 50H-19C-9 45-5 34-4 21A22.5 22.5 0 1 1-17-12.5A22.5 22.5 0 0 1 0-50Z',
  'M0-50C9-32 22-14 38 0C22 14 9 32 0 50C-9 32-22 14-38 0C-22-14-9-32 0-50Z',
  'M0 50C-10 28-47 8-47-20C-47-37-35-47-23-47C-12-47-4-41 0-32C4-41 12-47 23-47C35-47 47-37 47-20C47 8 10 28 0 50Z',
];

/** Draws a suit sign that is `size` high and centred at the point. */
export function pip(
  pips: Pips,
  suit: Suit,
  x: number,
  y: number,
  size: number,
  fill: string,
  turn = 0,
): string {
  return place(path(pips[suit], fill), x, y, size / 100, turn);
}
