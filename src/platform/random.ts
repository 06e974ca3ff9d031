/** Where chance comes from: a number in [0, 1). */
export type RandomSource = () => number;

/** The platform's own generator. */
export const nativeRandom: RandomSource = Math.random;

let source = nativeRandom;

/** The one source of chance of the whole program. */
export const random: RandomSource = () => source();

export function setRandomSource(next: RandomSource): void {
  source = next;
}
