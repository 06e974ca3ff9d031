/** Maximum number of guesses to check before the search is widened. */
export const MAX_GUESSES = 900;

/** Maximum number of layouts to solve for one decision, indexed by the number of tricks taken so far. */
export const MAX_CANDIDATES_LENGTH = [40, 70, 100, 130, 160, 170, 170, 170, 170, 170];

/** Maximum length of a guessed sequence (the cards of one suit in a hand): a whole suit. */
export const MAX_SEQUENCE_LENGTH = 8;

/** With fewer layouts than this, the choice of a card would depend on chance, so the search is widened. */
export const ENOUGH_LAYOUTS = 20;

/** How long the search may be widened once there is at least one layout, in ms. */
export const MAX_GUESS_TIME = 500;

/** Maximum number of possible drops to use with each guessed hand, starting with the likeliest. */
export const DROPS_PER_HAND = 3;
