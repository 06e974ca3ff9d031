import type { SuitStatistics } from '../../generator/SuitStatistics';

/** How many tricks a hand is expected to take, in total and suit by suit. */
export interface HandWeight {
  /** Expected tricks if the hand takes as many as it can. */
  readonly take_mean: number;
  /** Expected tricks if the hand tries to avoid them. */
  readonly drop_mean: number;
  /** What the cards of each suit are worth, indexed by suit (0 to 3). */
  readonly suits: readonly SuitStatistics[];
}
