/** A suit: 0 to 3 stand for ♠, ♣, ♦ and ♥. In a bid, 4 means no trump. */
export type Suit = number;

const SYMBOLS = ['♠', '♣', '♦', '♥', 'NT'];

export const Suit = {
  ALL: [0, 1, 2, 3] as readonly Suit[],
  NO_TRUMP: 4,

  /** Returns the symbol of a suit, or "NT" for no trump. Any other number gives an empty text. */
  toString: (suit: Suit): string => SYMBOLS[suit] ?? '',
};
