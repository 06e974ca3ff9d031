/** A rating curve. */
export interface RatingProvider {
  readonly isShowRating: boolean;
  readonly ratingAccumulatedList: readonly number[];
  /** Stand under the points of the curve. */
  readonly ratingLabels: readonly string[];
  /** By how much the rating has changed over the games shown. */
  readonly ratingSum: number;
  readonly numGames: number;
}
