/** What a hand's cards of one suit are worth over all ways in which the rest of the suit can lie. */
export interface SuitStatistics {
  /** Cards that count. */
  readonly length: number;
  /** The chance of each number of tricks, 0 to 8, for a holder who takes as many as he can. */
  readonly take_weight: readonly number[];
  /** The chance of each number of tricks that a holder cannot avoid. */
  readonly drop_weight: readonly number[];
  /** Tricks to expect of either. */
  readonly take_mean: number;
  readonly drop_mean: number;
}
