import { computed } from 'mobx';
import { every } from '../../../core/utils/ArrayUtils';
import { clamp } from '../../../core/utils/NumberUtils';
import type { GameStats } from '../../../modules/persistence/data/GameStats';
import { RatingSingleModel } from '../../../modules/stats/RatingSingleModel';
import type { RatingProvider } from './RatingProvider';
import type { GamesInput } from './RoundsModel';

/** Maximum number of points on a rating curve. */
export const CHART_ITEMS = 8;

/** How many rating points the user sees for one unit of the computed rating. */
const POINTS_PER_UNIT = 125 / 3;
const MAX_POINTS = 3000;

/** Shows how the user's rating has changed from one offline game to the next. */
export class RatingModel implements RatingProvider {
  constructor(private readonly input: GamesInput) {}

  get isShowRating(): boolean {
    return !this.input.isCurrentGame && this.numGames > 0;
  }

  get numGames(): number {
    return this.input.allStats.length;
  }

  /** How much each game has changed the rating. The first value is 0 and belongs to no game. */
  @computed get ratingDeltaList(): readonly number[] {
    let rating = RatingSingleModel.BASE_USER_RATING;
    const deltas = this.input.allStats.map((game) => {
      const delta = deltaOf(game, rating);
      rating += delta;
      return delta;
    });
    return [0, ...deltas];
  }

  /**
   * The rating after each game or, if there are many, after some of them. It is kept between 0 and the
   * maximum at every step. So a user who has lost many games still rises with the next one that they win.
   */
  @computed get ratingAccumulatedList(): readonly number[] {
    let points = 0;
    const curve = this.ratingDeltaList.map((delta) => {
      points = clamp(points + Math.round(POINTS_PER_UNIT * delta), 0, MAX_POINTS);
      return points;
    });
    return every(curve, CHART_ITEMS);
  }

  get ratingLabels(): readonly string[] {
    return labelPoints(this.ratingDeltaList.length);
  }

  get ratingSum(): number {
    return this.ratingAccumulatedList.at(-1) ?? 0;
  }
}

/**
 * Returns the labels for a curve of `length` values: 1, 2, 3 and so on. If there are many values, only some
 * of them are labelled.
 */
export const labelPoints = (length: number): readonly string[] =>
  every(
    Array.from({ length }, (_, index) => String(index + 1)),
    CHART_ITEMS,
  );

function deltaOf({ convention, rounds, ratingBySide }: GameStats, rating: number): number {
  return new RatingSingleModel({
    numPlayers: convention.numPlayers ?? 3,
    conventionName: convention.name ?? 'Sochi',
    gainedWhists: rounds.reduce((sum, { user_score }) => sum + user_score, 0),
    numDeals: rounds.length,
    ratingBySide,
    rating,
  }).delta;
}
