/** The positions of the suit signs on cards from seven to ten: from -1 (left) to 1, and from 0 (top) to 1. */
export const SPOTS: readonly (readonly (readonly [number, number])[])[] = [
  [...rows(3), [0, 1 / 4]],
  [...rows(3), [0, 1 / 4], [0, 3 / 4]],
  [...rows(4), [0, 1 / 2]],
  [...rows(4), [0, 1 / 6], [0, 5 / 6]],
];

/**
 * The positions of the suit signs on cards with a large rank in two corners. The upper signs are moved to the
 * right and the lower ones to the left, to make room for the ranks.
 */
export const STEPPED_SPOTS = SPOTS.map((spots, rank) =>
  spots.map(
    ([x, y]) =>
      [
        x + 0.9 * Math.sign(0.5 - y),
        // On a nine, moves the neighbours of the middle sign apart to make room for it.
        rank === 2 && y % 1 > 0 ? 0.5 + (y - 0.5) * 1.1 : y,
      ] as const,
  ),
);

function rows(count: number): (readonly [number, number])[] {
  return Array.from({ length: count }, (_, row) => row / (count - 1)).flatMap((y) => [
    [-1, y] as const,
    [1, y] as const,
  ]);
}
