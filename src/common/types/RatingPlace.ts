/** A position on the leaderboard. The best player has 1; players without one have 0 or less. */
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
