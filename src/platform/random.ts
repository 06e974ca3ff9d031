/** Where chance comes from: a number in [0, 1). */
type RandomSource = () => number;

/** The platform's own generator. */
export const nativeRandom: RandomSource = Math.random;

/** 32 bits of the system's entropy, to start a generator of our own with. */
export const randomSeed = (): number => crypto.getRandomValues(new Uint32Array(1))[0];

let source = nativeRandom;

/** The one source of chance of the whole program. */
export const random: RandomSource = () => source();

export function setRandomSource(next: RandomSource): void {
  source = next;
}
