import type { BotLevel } from '../../src/core/model/BotLevel';
import { Convention } from '../../src/core/model/Convention';
import { RoundPhase } from '../../src/core/model/RoundPhase';
import { setTiming } from '../../src/core/utils/AnalyticsUtils';
import { MT } from '../../src/core/utils/MersenneTwister';
import { dealAtRandom } from '../../tests/support/dealAtRandom';
import { playDeal } from '../../tests/support/playDeal';

const DEALS = Array.from({ length: 48 }, (_, number) => number);
/**
 * Numbers of deals in which the first hand bids a misère. They are added because a misère is rare in other
 * deals.
 */
const MISERES = [176, 200, 306, 348, 371, 382, 604, 986, 1330, 1478];
const LEVELS: readonly BotLevel[] = ['EASY', 'NORMAL', 'HARD', 'CHEATER'];
const KINDS: Partial<Record<RoundPhase, string>> = {
  [RoundPhase.WHIST_CLOSED]: 'closed',
  [RoundPhase.WHIST_OPEN]: 'open',
  [RoundPhase.MISERE]: 'misère',
  [RoundPhase.PASSOUT]: 'all-pass',
};

/** Measures how long bots of each level think about a card if they have a choice, in ms. */
export async function run(): Promise<void> {
  // A first run that isn't measured, because code is slow until Node has compiled it.
  await timeCards('NORMAL', DEALS.slice(0, 6));
  const rows: Record<string, object> = {};
  for (const level of LEVELS) {
    const times = await timeCards(level, [...DEALS, ...MISERES]);
    for (const [kind, unsorted] of times) {
      const sorted = unsorted.toSorted((a, b) => a - b);
      const at = (share: number) => Math.round(sorted[Math.floor((sorted.length - 1) * share)] * 10) / 10;
      rows[`${level} ${kind}`] = {
        cards: sorted.length,
        median: at(0.5),
        '90% within': at(0.9),
        worst: at(1),
      };
    }
  }
  console.table(rows);
}

/** Plays deals and returns the time for each card in ms, grouped by kind of deal. */
async function timeCards(level: BotLevel, deals: readonly number[]): Promise<Map<string, number[]>> {
  const times = new Map<string, number[]>();
  setTiming(async (operation, { metric, round }) => {
    const start = performance.now();
    const value = await operation;
    const kind = round && KINDS[round.phase];
    if (metric === 'TURN' && kind && round.availableMoves.length > 1) {
      times.set(kind, [...(times.get(kind) ?? []), performance.now() - start]);
    }
    return value;
  });
  for (const number of deals) {
    const random = new MT(number).randomFloat;
    const round = dealAtRandom(Convention.createDefault('Sochi'), random, number);
    await playDeal(round, [level, level, level], { botOffers: false });
  }
  return times;
}
