import type { Suit } from './suits';
import { twice } from './svg';

/** The size of a card in drawing units. On a small phone, a point has four of them. */
export const WIDTH = 260;
export const HEIGHT = 380;

/**
 * The width of a card's PNG. Enough for sharp cards on a tablet, and for three pixels per point on any phone.
 */
export const PIXELS_WIDE = 338;

export interface Card {
  readonly suit: Suit;
  /** The rank: 0 to 7 for seven to ace. */
  readonly face: number;
}

export interface Deck {
  face(card: Card): string;
  back(): string;
  /** Maximum number of colours in the PNG of a card. */
  readonly colors: number;
}

/**
 * Draws the content twice, the second time upside down. So each card has its rank and suit in two corners,
 * and other cards of a trick rarely cover both.
 */
export const bothWays = (content: string) => twice(content, WIDTH / 2, HEIGHT / 2);

/** Draws the content on the paper of a card. The cards of all decks have this outline. */
export function sheet(paper: string, edge: string, content: string): string {
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${WIDTH} ${HEIGHT}">
<clipPath id="card"><rect width="${WIDTH}" height="${HEIGHT}" rx="17"/></clipPath>
<g clip-path="url(#card)"><rect width="${WIDTH}" height="${HEIGHT}" fill="${paper}"/>${content}</g>
<rect x="1" y="1" width="${WIDTH - 2}" height="${HEIGHT - 2}" rx="16" fill="none" stroke="${edge}" stroke-width="2"/></svg>`;
}
