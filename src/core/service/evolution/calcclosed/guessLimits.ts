/** Maximum number of guesses to check in one attempt. The next attempt accepts more unusual guesses. */
export const MAX_GUESSES = 900;

/** Maximum number of layouts to solve after one search, indexed by the number of tricks taken so far. */
export const MAX_CANDIDATES_LENGTH = [40, 70, 100, 130, 160, 170, 170, 170, 170, 170];

/** Maximum length of a guessed sequence (the cards of one suit in a hand): a whole suit. */
export const MAX_SEQUENCE_LENGTH = 8;

/**
 * The search ends as soon as it has this many layouts. With fewer, the choice of a card would depend on
 * chance.
 */
export const ENOUGH_LAYOUTS = 20;

/** How long the search for more layouts may take, in ms. After that, a single layout is enough to end it. */
export const MAX_GUESS_TIME = 500;

/** Maximum number of possible drops to use with each guessed hand, starting with the likeliest. */
export const DROPS_PER_HAND = 3;
