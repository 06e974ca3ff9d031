import { computed } from 'mobx';
import { every } from '../../../core/utils/ArrayUtils';
import { clamp } from '../../../core/utils/NumberUtils';
import type { GameStats } from '../../../modules/persistence/data/GameStats';
import { RatingSingleModel } from '../../../modules/stats/RatingSingleModel';
import type { RatingProvider } from './RatingProvider';
import type { GamesInput } from './RoundsModel';

/** The most points that a curve has. */
export const CHART_ITEMS = 8;

/** The rating points that one unit of the computed rating makes. */
const POINTS_PER_UNIT = 125 / 3;
const MAX_POINTS = 3000;

/** How the user's rating has developed over the offline games. */
export class RatingModel implements RatingProvider {
  constructor(private readonly input: GamesInput) {}

  get isShowRating(): boolean {
    return !this.input.isCurrentGame && this.numGames > 0;
  }

  get numGames(): number {
    return this.input.allStats.length;
  }

  /** A 0, then what each game has changed. */
  @computed get ratingDeltaList(): readonly number[] {
    let rating = RatingSingleModel.BASE_USER_RATING;
    const deltas = this.input.allStats.map((game) => {
      const delta = deltaOf(game, rating);
      rating += delta;
      return delta;
    });
    return [0, ...deltas];
  }

  /** The rating never leaves its scale, so that who has sunk to its end rises with the next game won. */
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

/** What stands below a curve of so many points. */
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
