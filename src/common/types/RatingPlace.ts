/**
 * A position on the leaderboard, starting at 1 for the best player. Players who aren't on it have 0 or less.
 */
export type RatingPlace = number;

export type RatingPlaceTier = 'None' | 'Best' | 'Better' | 'Good' | 'Average' | 'Low';

export const RatingPlace = {
  tier(place: RatingPlace): RatingPlaceTier {
    if (place <= 0) return 'None';
    if (place <= 3) return 'Best';
    if (place <= 10) return 'Better';
    if (place <= 20) return 'Good';
    return place <= 50 ? 'Average' : 'Low';
  },
};
