import { setImmediate } from 'node:timers/promises';
import { DIFFICULTIES, findMisere } from '../../server/data/quests/findMisere';
import type { RoundState } from '../../src/core/model/RoundState';
import { MT } from '../../src/core/utils/MersenneTwister';
import { HintProvider } from '../../src/modules/round/provider/HintProvider';
import { RulesGuard } from '../../src/modules/round/provider/RulesGuard';
import { setRandomSource } from '../../src/platform/random';
import { countGivenAway } from '../../src/solver/countGivenAway';
import { DailyQuestRunner } from '../../src/ui/dailyquest/DailyQuestRunner';

const DEALS = 250;

/**
 * Checks the bot that plays the misère of the day. For new deals, prints how many tricks the bot takes by
 * mistake: in the first trick, for each card that may be led, and in whole deals between bots. Also prints in
 * how many of these whole deals the bot takes fewer tricks than the quest demands.
 */
export async function run(): Promise<void> {
  setRandomSource(new MT(1).randomFloat);
  let inFirstTrick = 0;
  let inSolution = 0;
  let missed = 0;
  for (let i = 0; i < DEALS; i++) {
    const misere = await findMisere(DIFFICULTIES[i % DIFFICULTIES.length]!, setImmediate);
    const deal = () => {
      const runner = new DailyQuestRunner();
      runner.newGame({ ...misere, id: i, disabled: false });
      return runner.round;
    };
    for (const card of deal().availableMoves) {
      const round = deal();
      round.appendCard(card);
      inFirstTrick += await playOn(round, 3);
    }
    const solution = deal();
    inSolution += await playOn(solution, 30);
    if (solution.tricks[solution.player!]! < misere.goal) missed++;
  }
  console.table({
    [`${DEALS} deals`]: {
      'given away in the first trick': inFirstTrick,
      'given away in the solution': inSolution,
      'solutions that miss the goal': missed,
    },
  });
}

/**
 * Lets bots play until `cards` cards are played. Returns the tricks that the misère player took by mistake.
 */
async function playOn(round: RoundState, cards: number): Promise<number> {
  const bot = new HintProvider({ round, guard: new RulesGuard({ state: round }), passMultiplier: 1 });
  let givenAway = 0;
  while (round.turns.length < cards) {
    const { card } = (await bot.provideMove()).suggested;
    if (round.current === round.player) givenAway += countGivenAway(round.now, card);
    round.appendCard(card);
  }
  return givenAway;
}
