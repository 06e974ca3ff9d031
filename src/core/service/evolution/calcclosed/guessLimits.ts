/** The most guesses that are looked into. */
export const MAX_GUESSES = 900;

/** The most layouts solved for one card, by the tricks played. */
export const MAX_CANDIDATES_LENGTH = [40, 70, 100, 130, 160, 170, 170, 170, 170, 170];

/** Cards of the longest sequence: a whole suit. */
export const MAX_SEQUENCE_LENGTH = 8;

/** With fewer layouts a card would rest on chance: then the guesses become wider. */
export const ENOUGH_LAYOUTS = 20;

/** Once something fits, guesses become no wider after so many ms. */
export const MAX_GUESS_TIME = 500;

/** Of one guessed hand so many drops are tried that fit, the likeliest first. */
export const DROPS_PER_HAND = 3;
