/** 0 ♠, 1 ♣, 2 ♦, 3 ♥; in a bid also 4, no trump. */
export type Suit = number;

const SYMBOLS = ['♠', '♣', '♦', '♥', 'NT'];

export const Suit = {
  ALL: [0, 1, 2, 3] as readonly Suit[],
  NO_TRUMP: 4,

  /** The empty text for anything but 0 to 4. */
  toString: (suit: Suit): string => SYMBOLS[suit] ?? '',
};
