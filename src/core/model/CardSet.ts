import type { Card } from './Card';
import type { Suit } from './Suit';

/** A set of cards in one 32-bit number: one bit per card, eight for each suit. */
export type CardSet = number;

/** The position of a card's bit, 0 to 31. */
const place = (card: Card): number => Math.floor(card / 10) * 8 + (card % 10);

export const CardSet = {
  EMPTY: 0,
  place,
  of: (cards: readonly Card[]): CardSet => cards.reduce(CardSet.add, CardSet.EMPTY),
  add: (set: CardSet, card: Card): CardSet => set | (1 << place(card)),
  has: (set: CardSet, card: Card): boolean => (set & (1 << place(card))) !== 0,
  hasWholeSuit: (set: CardSet, suit: Suit): boolean => ((set >>> (suit * 8)) & 0xff) === 0xff,
};
