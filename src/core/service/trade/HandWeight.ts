import type { SuitStatistics } from '../../generator/SuitStatistics';

/** What a hand is worth, suit by suit and in all. */
export interface HandWeight {
  /** Tricks to expect when the hand takes as many as it can. */
  readonly take_mean: number;
  /** Tricks to expect when it avoids them. */
  readonly drop_mean: number;
  /** By suit, 0 to 3. */
  readonly suits: readonly SuitStatistics[];
}
