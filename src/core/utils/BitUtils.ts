/** For sets that are kept as the 32 bits of a number. */

export function countBits(bits: number): number {
  let number = 0;
  for (let rest = bits; rest !== 0; rest &= rest - 1) number++;
  return number;
}

/** The place of the highest bit; -1 for an empty set. */
export const highest = (bits: number): number => 31 - Math.clz32(bits);

/** The place of the lowest bit; -1 for an empty set. */
export const lowest = (bits: number): number => highest(bits & -bits);
