/** The binomial coefficient: the number of ways to choose `k` of `n`. */
export function combs(k: number, n: number): number {
  let count = 1;
  // Each step is whole: it is itself such a number.
  for (let i = 1; i <= k; i++) count = (count * (n - k + i)) / i;
  return count;
}

/**
 * Of a suit a hand holds `cards` and `exclude` are out of play: the chance that one of the other two hands, of
 * ten cards each at the start, holds exactly 0, 1, 2 ... of the missing ones.
 */
export function possibilities(cards: number, exclude: number): number[] {
  const missing = 8 - cards - exclude;
  const hand = 10 - exclude;
  return Array.from(
    { length: missing + 1 },
    (_, held) => (combs(held, missing) * combs(hand - held, 2 * hand - missing)) / combs(hand, 2 * hand),
  );
}
