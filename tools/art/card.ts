import type { Suit } from './suits';
import { twice } from './svg';

/** A card in drawing units: four to the point on a small phone. */
export const WIDTH = 260;
export const HEIGHT = 380;

/** Sharp on a tablet's largest card, and more than three pixels a point on any phone. */
export const PIXELS_WIDE = 338;

export interface Card {
  readonly suit: Suit;
  /** 0 to 7 for seven to ace. */
  readonly face: number;
}

export interface Deck {
  face(card: Card): string;
  back(): string;
  /** How many colours a picture keeps. */
  readonly colors: number;
}

/**
 * The content, and the same once more for whoever sits opposite. So each card has its index in two corners: of those
 * in a trick the neighbours cover one, hardly ever both.
 */
export const bothWays = (content: string) => twice(content, WIDTH / 2, HEIGHT / 2);

/** The paper of a card with what is drawn on it; all cards of all decks have this outline. */
export function sheet(paper: string, edge: string, content: string): string {
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${WIDTH} ${HEIGHT}">
<clipPath id="card"><rect width="${WIDTH}" height="${HEIGHT}" rx="17"/></clipPath>
<g clip-path="url(#card)"><rect width="${WIDTH}" height="${HEIGHT}" fill="${paper}"/>${content}</g>
<rect x="1" y="1" width="${WIDTH - 2}" height="${HEIGHT - 2}" rx="16" fill="none" stroke="${edge}" stroke-width="2"/></svg>`;
}
