/** What a hand's cards of one suit are worth, on average over all ways in which the other cards can lie. */
export interface SuitStatistics {
  /** Number of cards that the hand holds in the suit, without those out of play. */
  readonly length: number;
  /** The probabilities of taking 0 to 8 tricks for a player who wants as many as possible. */
  readonly take_weight: readonly number[];
  /**
   * The probabilities of taking 0 to 8 tricks for a player who avoids them. All 0 if nobody leads the suit.
   */
  readonly drop_weight: readonly number[];
  /** The average number of tricks for a player who wants as many as possible. */
  readonly take_mean: number;
  /** The average number of tricks for a player who avoids them. */
  readonly drop_mean: number;
}
