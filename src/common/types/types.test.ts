import { expect, test } from 'vitest';
import { Rating } from './Rating';
import { RatingPlace } from './RatingPlace';

test('in the prestige league, ratings are shown without the 2000 points it requires', () => {
  expect([1999, 2000].map(Rating.toDisplay)).toEqual([
    { type: 'Amateur', val: 1999 },
    { type: 'Pro', val: 0 },
  ]);
  expect([1500, 2300].map(Rating.untilPro)).toEqual([500, 0]);
});

test('places on the leaderboard are grouped into tiers', () => {
  const tiers = [0, 3, 4, 10, 11, 20, 21, 50, 51].map(RatingPlace.tier);
  expect(tiers.join(' ')).toBe('None Best Better Better Good Good Average Average Low');
});
