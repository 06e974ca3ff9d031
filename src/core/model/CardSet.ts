import type { Card } from './Card';
import type { Suit } from './Suit';

/** Cards of the deck as the 32 bits of a number, eight for each suit. */
export type CardSet = number;

const bit = (card: Card): CardSet => 1 << (Math.floor(card / 10) * 8 + (card % 10));

export const CardSet = {
  EMPTY: 0,
  add: (set: CardSet, card: Card): CardSet => set | bit(card),
  has: (set: CardSet, card: Card): boolean => (set & bit(card)) !== 0,
  hasWholeSuit: (set: CardSet, suit: Suit): boolean => ((set >>> (suit * 8)) & 0xff) === 0xff,
};
