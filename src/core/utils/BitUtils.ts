// Helpers for sets that are stored as the bits of a 32-bit number.

export function countBits(bits: number): number {
  let number = 0;
  for (let rest = bits; rest !== 0; rest &= rest - 1) number++;
  return number;
}

/** The position of the highest bit, 0 to 31, or -1 for an empty set. */
export const highest = (bits: number): number => 31 - Math.clz32(bits);

/** The position of the lowest bit, 0 to 31, or -1 for an empty set. */
export const lowest = (bits: number): number => highest(bits & -bits);
