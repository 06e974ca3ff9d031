/** The most guesses that are looked into. */
export const MAX_GUESSES = 900;

/** The most layouts solved for one card, by the tricks played. */
export const MAX_CANDIDATES_LENGTH = [40, 70, 100, 130, 160, 170, 170, 170, 170, 170];

/** Cards of the longest sequence: a whole suit. */
export const LONGEST = 8;
