import { clamp } from '../../core/utils/NumberUtils';

interface RatingInput {
  /** The user's rating before the game. */
  readonly rating: number;
  /** The user's total score in whists. */
  readonly gainedWhists: number;
  readonly numDeals: number;
  /** The average rating of the opponents. */
  readonly averageGameRating: number;
  /** The factor for the user's score. It depends on the convention and the number of players. */
  readonly typeCoeff: number;
}

/** The rating of a new user. Lower ratings are treated as this one when a game is rated. */
export const BASE_USER_RATING = -18;

/**
 * The more deals a game has, the more it changes the rating. The factor is 0.05 for 10 deals and 0.39 for
 * `MAX_DEALS` or more.
 */
const WEIGHT_SCALE = 200;
const MAX_DEALS = 100;
const MAX_CHANGE = 3;

/**
 * Returns how much a game changes the user's rating. The user's performance is the average score per deal
 * plus the opponents' rating. If it is above the user's own rating, this rating rises, otherwise it falls. A
 * long game changes it more than a short one.
 */
export function calcDelta(game: RatingInput): number {
  const { numDeals } = game;
  if (numDeals === 0) return 0;
  const ownRating = Math.max(game.rating, BASE_USER_RATING);
  const performance = (game.typeCoeff * game.gainedWhists) / numDeals + game.averageGameRating - ownRating;
  const weight = 1 - Math.exp(-Math.min(numDeals, MAX_DEALS) / WEIGHT_SCALE);
  return clamp(weight * performance, -MAX_CHANGE, MAX_CHANGE);
}
