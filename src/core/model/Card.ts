import { Face } from './Face';
import { Suit } from './Suit';

/** Ten times the suit plus the face, so that within a suit the higher number is the higher card. */
export type Card = number;

const FACES: readonly Face[] = [0, 1, 2, 3, 4, 5, 6, 7];

export const Card = {
  FACES,
  /** The deck, suit by suit. */
  CARDS: Suit.ALL.flatMap((suit) => FACES.map((face) => suit * 10 + face)) as readonly Card[],
  /** A card of the drop that is not shown. */
  HIDDEN: 99,
  /** No card. */
  NONE: -1,

  suit: (card: Card): Suit => Math.floor(card / 10),
  face: (card: Card): Face => card % 10,
  ofSuit: (cards: readonly Card[], suit: Suit): Card[] => cards.filter((card) => Card.suit(card) === suit),

  toString: (card: Card | null | undefined): string =>
    card == null || card < 0 ? 'none' : Suit.toString(Card.suit(card)) + Face.toString(Card.face(card)),
};
