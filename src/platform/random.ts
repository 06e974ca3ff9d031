/** Returns a random number from 0 (inclusive) to 1 (exclusive). */
type RandomSource = () => number;

/** The random numbers of the browser or of Node. */
export const nativeRandom: RandomSource = Math.random;

/** Returns a random 32-bit number, with which `MersenneTwister` starts. */
export const randomSeed = (): number => crypto.getRandomValues(new Uint32Array(1))[0];

let source = nativeRandom;

/** Returns a random number from `nativeRandom`, or from the source that `setRandomSource` has set. */
export const random: RandomSource = () => source();

export function setRandomSource(next: RandomSource): void {
  source = next;
}
