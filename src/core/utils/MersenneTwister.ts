import { randomSeed } from '../../platform/random';

const SIZE = 624;
const SHIFT = 397;

/** The random number generator MT19937. The same seed always gives the same numbers. */
export class MT {
  readonly #words = new Uint32Array(SIZE);
  /**
   * Index of the next random number to use. When all of them have been used, they are replaced by new ones.
   */
  #next = SIZE;

  constructor(seed: number = randomSeed()) {
    this.init(seed);
  }

  init(seed: number): void {
    const words = this.#words;
    words[0] = seed;
    for (let i = 1; i < SIZE; i++) {
      words[i] = Math.imul(1812433253, words[i - 1] ^ (words[i - 1] >>> 30)) + i;
    }
    this.#next = SIZE;
  }

  /** Returns the next 32 random bits. */
  randomUInt(): number {
    if (this.#next === SIZE) this.#renew();
    let y = this.#words[this.#next++];
    y ^= y >>> 11;
    y ^= (y << 7) & 0x9d2c5680;
    y ^= (y << 15) & 0xefc60000;
    y ^= y >>> 18;
    return y >>> 0;
  }

  /** Returns a random number from 0 up to, but not including, 1. */
  readonly randomFloat = (): number => {
    const high = this.randomUInt() >>> 5;
    const low = this.randomUInt() >>> 6;
    return (high * 2 ** 26 + low) * 2 ** -53;
  };

  #renew(): void {
    const words = this.#words;
    for (let i = 0; i < SIZE; i++) {
      const y = (words[i] & 0x80000000) | (words[(i + 1) % SIZE] & 0x7fffffff);
      words[i] = words[(i + SHIFT) % SIZE] ^ (y >>> 1) ^ (y & 1 ? 0x9908b0df : 0);
    }
    this.#next = 0;
  }
}

/** The source of random numbers for the whole app if the settings choose this generator. */
export const random = new MT().randomFloat;
