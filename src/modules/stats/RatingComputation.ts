import { clamp } from '../../core/utils/NumberUtils';

interface RatingInput {
  /** Of the user before the game. */
  readonly rating: number;
  /** The user's scores of all deals summed, in whists. */
  readonly gainedWhists: number;
  readonly numDeals: number;
  /** Of the opponents, on average. */
  readonly averageGameRating: number;
  /** What a whist counts for under the convention at such a table. */
  readonly typeCoeff: number;
}

/** A user's rating before the first game. Nobody is taken for weaker. */
export const BASE_USER_RATING = -18;

/** How many deals it takes to make a game weighty; after the hundredth the weight stays. */
const WEIGHT_SCALE = 200;
const MAX_DEALS = 100;
const MAX_CHANGE = 3;

/** What a game changes in the user's rating. */
export function calcDelta(game: RatingInput): number {
  const { numDeals } = game;
  if (numDeals === 0) return 0;
  const ownRating = Math.max(game.rating, BASE_USER_RATING);
  const performance = (game.typeCoeff * game.gainedWhists) / numDeals + game.averageGameRating - ownRating;
  const weight = 1 - Math.exp(-Math.min(numDeals, MAX_DEALS) / WEIGHT_SCALE);
  return clamp(weight * performance, -MAX_CHANGE, MAX_CHANGE);
}
