/** Where the small signs of a card from seven to ten stand: -1 to 1 across, 0 to 1 down. */
export const SPOTS: readonly (readonly (readonly [number, number])[])[] = [
  [...rows(3), [0, 1 / 4]],
  [...rows(3), [0, 1 / 4], [0, 3 / 4]],
  [...rows(4), [0, 1 / 2]],
  [...rows(4), [0, 1 / 6], [0, 5 / 6]],
];

function rows(count: number): (readonly [number, number])[] {
  return Array.from({ length: count }, (_, row) => row / (count - 1)).flatMap((y) => [
    [-1, y] as const,
    [1, y] as const,
  ]);
}
