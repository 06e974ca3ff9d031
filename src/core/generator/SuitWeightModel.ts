/** The number of ways to choose `k` of `n` items (the binomial coefficient). */
export function combs(k: number, n: number): number {
  let count = 1;
  // No rounding is needed: after each step the result is itself a binomial coefficient.
  for (let i = 1; i <= k; i++) count = (count * (n - k + i)) / i;
  return count;
}

/**
 * Returns the probabilities that one of the two other hands holds exactly 0, 1, 2… of the missing cards of a
 * suit. `cards` is the number of cards of the suit that the player holds, `exclude` the number that are out
 * of play. The calculation assumes that the other hands had ten cards each, and have lost one for each card
 * out of play.
 */
export function possibilities(cards: number, exclude: number): number[] {
  const missing = 8 - cards - exclude;
  const hand = 10 - exclude;
  return Array.from(
    { length: missing + 1 },
    (_, held) => (combs(held, missing) * combs(hand - held, 2 * hand - missing)) / combs(hand, 2 * hand),
  );
}
