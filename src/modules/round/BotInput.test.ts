/*
 * Lets bots of one level play whole deals and checks that each deal reaches its confirmed end.
 * Each case draws four deals, numbered 0 to 3, from a generator with a fixed seed.
 */
import { expect, test } from 'vitest';
import { dealAtRandom } from '../../../tests/support/dealAtRandom';
import { playDeal } from '../../../tests/support/playDeal';
import { Convention } from '../../core/model/Convention';
import { RoundPhase } from '../../core/model/RoundPhase';
import { setTiming } from '../../core/utils/AnalyticsUtils';
import { MT } from '../../core/utils/MersenneTwister';

setTiming((operation) => operation);

test.each([
  ['EASY', 3],
  ['NORMAL', 3],
  ['HARD', 4],
  ['CHEATER', 2],
] as const)('bots of level %s play whole deals of %i players', async (level, numPlayers) => {
  const convention = new Convention({ ...Convention.createDefault('Sochi'), numPlayers });
  const random = new MT(11).randomFloat;
  for (let number = 0; number < 4; number++) {
    const round = dealAtRandom(convention, random, number);
    // Three levels are enough for four players too, because one of them sits out.
    await playDeal(round, [level, level, level]);
    expect([round.phase, round.isCompleteConfirmed]).toEqual([RoundPhase.COMPLETE, true]);
  }
});
