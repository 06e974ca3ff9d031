import { Config } from '../Config';
import type { DisplayRating } from './DisplayRating';

/** A player's rating in online play, a whole number. */
export type Rating = number;

export const Rating = {
  isPro: (rating: Rating): boolean => rating >= Config.PRESTIGE_RATING,

  /** How many points the player still needs for the prestige league. */
  untilPro: (rating: Rating): number => Math.max(Config.PRESTIGE_RATING - rating, 0),

  toDisplay: (rating: Rating): DisplayRating =>
    Rating.isPro(rating)
      ? { type: 'Pro', val: rating - Config.PRESTIGE_RATING }
      : { type: 'Amateur', val: rating },
};
