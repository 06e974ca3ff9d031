/**
 * An estimate of how many tricks a hand's cards of one suit will take. It is the average over all ways in
 * which the other cards of the suit can be divided.
 */
export interface SuitStatistics {
  /** How many cards of the suit the hand holds. Cards out of play don't count. */
  readonly length: number;
  /** The probabilities of taking 0 to 8 tricks if the player wants as many as possible. */
  readonly take_weight: readonly number[];
  /**
   * The probabilities of taking 0 to 8 tricks if the player wants as few as possible. All are 0 if nobody
   * will ever lead the suit.
   */
  readonly drop_weight: readonly number[];
  /** The expected number of tricks if the player wants as many as possible. */
  readonly take_mean: number;
  /** The expected number of tricks if the player wants as few as possible. */
  readonly drop_mean: number;
}
