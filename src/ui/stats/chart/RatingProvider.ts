/** The data of a rating curve. */
export interface RatingProvider {
  readonly isShowRating: boolean;
  readonly ratingAccumulatedList: readonly number[];
  /** The labels below the curve. */
  readonly ratingLabels: readonly string[];
  /** How much the rating has changed over these games. */
  readonly ratingSum: number;
  readonly numGames: number;
}
