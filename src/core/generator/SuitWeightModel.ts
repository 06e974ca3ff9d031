/** The number of ways to choose `k` of `n` items (the binomial coefficient). */
export function combs(k: number, n: number): number {
  let count = 1;
  // No rounding is needed: after each step the result is itself a binomial coefficient.
  for (let i = 1; i <= k; i++) count = (count * (n - k + i)) / i;
  return count;
}

/**
 * Returns the probabilities that one of the two other hands holds exactly 0, 1, 2… of the suit's missing
 * cards. `cards` is how many cards of the suit the player holds, and `exclude` how many are out of play. The
 * calculation assumes that each of the other hands has lost one of its ten cards for every card out of play.
 */
export function possibilities(cards: number, exclude: number): number[] {
  const missing = 8 - cards - exclude;
  const hand = 10 - exclude;
  return Array.from(
    { length: missing + 1 },
    (_, held) => (combs(held, missing) * combs(hand - held, 2 * hand - missing)) / combs(hand, 2 * hand),
  );
}
