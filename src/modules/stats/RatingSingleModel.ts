import type { ConventionName } from '../../core/model/ConventionName';
import { getAverage } from '../../core/utils/ArrayUtils';
import * as RatingComputation from './RatingComputation';

export interface RatingSingleInput {
  /** The ratings of the opponents, by side. */
  readonly ratingBySide: ReadonlyMap<string, number>;
  readonly conventionName: ConventionName;
  readonly numPlayers: number;
  /** The user's rating before the game. */
  readonly rating: number;
  /** The user's total score in whists. */
  readonly gainedWhists: number;
  readonly numDeals: number;
}

const CONVENTION_COEFFS: Readonly<Record<ConventionName, number>> = {
  Sochi: 1,
  Rostov: 2 / 3,
  Leningrad: 0.5,
};

/** Computes how much a game, offline or online, changes the user's rating. */
export class RatingSingleModel {
  static readonly BASE_USER_RATING = RatingComputation.BASE_USER_RATING;
  // Don't round these numbers: stored games contain exactly the same ones.
  static readonly BOT_EASY_RATING = -13.200000000000001;
  static readonly BOT_NORMAL_RATING = -6;
  static readonly BOT_HARD_RATING = 0;
  static readonly BOT_HARD_RATING_2PLAYERS = -1.9920000000000002;
  static readonly BOT_CHEATER_RATING = 6;
  static readonly BOT_CHEATER_RATING_2PLAYERS = -18;

  constructor(private readonly input: RatingSingleInput) {}

  get averageGameRating(): number {
    return getAverage([...this.input.ratingBySide.values()]);
  }

  get typeCoeff(): number {
    const { numPlayers, conventionName } = this.input;
    return (numPlayers / 3) * CONVENTION_COEFFS[conventionName];
  }

  get delta(): number {
    const { rating, gainedWhists, numDeals } = this.input;
    const { averageGameRating, typeCoeff } = this;
    return RatingComputation.calcDelta({ rating, gainedWhists, numDeals, averageGameRating, typeCoeff });
  }
}
