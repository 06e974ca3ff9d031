/** Where the small signs of a card from seven to ten stand: -1 to 1 across, 0 to 1 down. */
export const SPOTS: readonly (readonly (readonly [number, number])[])[] = [
  [...rows(3), [0, 1 / 4]],
  [...rows(3), [0, 1 / 4], [0, 3 / 4]],
  [...rows(4), [0, 1 / 2]],
  [...rows(4), [0, 1 / 6], [0, 5 / 6]],
];

/**
 * The same on cards with a large index in two corners: the upper signs step aside to the right, the lower ones to
 * the left.
 */
export const STEPPED_SPOTS = SPOTS.map((spots, rank) =>
  spots.map(
    ([x, y]) =>
      [
        x + 0.9 * Math.sign(0.5 - y),
        // The one in the middle of a nine needs more room.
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
