/** The data of a rating curve. */
export interface RatingProvider {
  readonly isShowRating: boolean;
  readonly ratingAccumulatedList: readonly number[];
  /** The labels below the curve. */
  readonly ratingLabels: readonly string[];
  /** How much higher the rating is at the end of the curve than at its beginning. */
  readonly ratingSum: number;
  readonly numGames: number;
}
