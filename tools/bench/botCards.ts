import type { BotLevel } from '../../src/core/model/BotLevel';
import { Convention } from '../../src/core/model/Convention';
import { RoundPhase } from '../../src/core/model/RoundPhase';
import { setTiming } from '../../src/core/utils/AnalyticsUtils';
import { MT } from '../../src/core/utils/MersenneTwister';
import { dealAtRandom } from '../../tests/support/dealAtRandom';
import { playDeal } from '../../tests/support/playDeal';

const DEALS = Array.from({ length: 48 }, (_, number) => number);
/** Misères are rare: in these the first hand bids one. */
const MISERES = [176, 200, 306, 348, 371, 382, 604, 986, 1330, 1478];
const LEVELS: readonly BotLevel[] = ['EASY', 'NORMAL', 'HARD', 'CHEATER'];
const KINDS: Partial<Record<RoundPhase, string>> = {
  [RoundPhase.WHIST_CLOSED]: 'closed',
  [RoundPhase.WHIST_OPEN]: 'open',
  [RoundPhase.MISERE]: 'misère',
  [RoundPhase.PASSOUT]: 'all-pass',
};

/** Has each level play the same deals, and prints how long it looks for a card where it has a choice, in ms. */
export async function run(): Promise<void> {
  // The first deals warm the compiler up.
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

/** By kind of deal. */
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
