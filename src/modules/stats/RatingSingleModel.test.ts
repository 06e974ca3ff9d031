/*
 * Checks the rating change of single games against known numbers, each case altering a few fields
 * of one base game.
 */
import { expect, test } from 'vitest';
import { type RatingSingleInput, RatingSingleModel } from './RatingSingleModel';

const game: RatingSingleInput = {
  ratingBySide: new Map([
    ['West', RatingSingleModel.BOT_NORMAL_RATING],
    ['East', RatingSingleModel.BOT_NORMAL_RATING],
  ]),
  conventionName: 'Sochi',
  numPlayers: 3,
  rating: -18,
  gainedWhists: 50,
  numDeals: 10,
};

// The base game gives 50 / 10 - 6 + 18 = 17, times the weight 1 - exp(-10 / 200), about 0.0488.
// The last two cases agree because both factors are 2/3: 2/3 * 1 and 4/3 * 0.5.
test.each<[string, Partial<RatingSingleInput>, number]>([
  ['ten deals', {}, 0.8290997834878617],
  ['no deals', { numDeals: 0 }, 0],
  ['a rating below the initial one counts as that', { rating: -30 }, 0.8290997834878617],
  ['a great win', { gainedWhists: 5000 }, 3],
  ['a great loss', { gainedWhists: -5000 }, -3],
  ['two players', { numPlayers: 2 }, 0.747815490989],
  ['Leningrad for four', { numPlayers: 4, conventionName: 'Leningrad' }, 0.747815490989],
])('%s', (_, changes, delta) => {
  expect(new RatingSingleModel({ ...game, ...changes }).delta).toBeCloseTo(delta, 12);
});

test('the weight of a game grows with its deals, up to a hundred', () => {
  // Without whists the performance is -6 + 7 = 1, so the delta equals the weight.
  const delta = (numDeals: number) =>
    new RatingSingleModel({ ...game, rating: -7, gainedWhists: 0, numDeals }).delta;
  expect(delta(50)).toBeLessThan(delta(100));
  expect(delta(100)).toBeCloseTo(0.3934693402873666, 12);
  expect(delta(300)).toBe(delta(100));
});
