import { Face } from './Face';
import { Suit } from './Suit';

/** A card as a number: ten times its suit plus its rank. In each suit, higher numbers are higher cards. */
export type Card = number;

const FACES: readonly Face[] = [0, 1, 2, 3, 4, 5, 6, 7];

export const Card = {
  FACES,
  /** The whole deck, sorted by suit and then from the seven to the ace. */
  CARDS: Suit.ALL.flatMap((suit) => FACES.map((face) => suit * 10 + face)) as readonly Card[],
  /** Stands for a dropped card that the player may not see. */
  HIDDEN: 99,
  /** Stands for a missing card, for example where a bot found nothing to play. */
  NONE: -1,

  suit: (card: Card): Suit => Math.floor(card / 10),
  face: (card: Card): Face => card % 10,
  ofSuit: (cards: readonly Card[], suit: Suit): Card[] => cards.filter((card) => Card.suit(card) === suit),

  toString: (card: Card | null | undefined): string =>
    card == null || card < 0 ? 'none' : Suit.toString(Card.suit(card)) + Face.toString(Card.face(card)),
};
