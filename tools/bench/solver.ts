import { MT } from '../../src/core/utils/MersenneTwister';
import type { Position } from '../../src/solver/Position';
import { search } from '../../src/solver/Search';

const DEALS = 200;

/** Measures how long the solver takes for a full deal, in ms, and how many positions (nodes) it looks at. */
export async function run(): Promise<void> {
  const rows: Record<string, object> = {};
  for (const [kind, trumps, avoids] of [
    ['trumps', 4, false],
    ['no trump', 0, false],
    ['misère', 0, true],
  ] as const) {
    // A first run that isn't measured, because code is slow until Node has compiled it.
    measure(1, trumps, avoids);
    const results = measure(2, trumps, avoids);
    const times = results.map(({ time }) => time).sort((a, b) => a - b);
    const nodes = results.map((result) => result.nodes).sort((a, b) => a - b);
    rows[kind] = {
      median: round(times[DEALS / 2]!),
      '90% within': round(times[DEALS * 0.9]!),
      worst: round(times.at(-1)!),
      'median nodes': nodes[DEALS / 2],
      'most nodes': nodes.at(-1),
      'all nodes': nodes.reduce((sum, count) => sum + count),
    };
  }
  console.table(rows);
}

const round = (time: number) => Math.round(time * 100) / 100;

function measure(seed: number, trumps: number, avoids: boolean) {
  const random = new MT(seed);
  return Array.from({ length: DEALS }, () => {
    const position = deal(random, trumps, avoids);
    const start = performance.now();
    const { nodes } = search(position);
    return { time: performance.now() - start, nodes };
  });
}

function deal(random: MT, trumps: number, avoids: boolean): Position {
  const below = (limit: number) => Math.floor(random.randomFloat() * limit);
  const deck = Array.from({ length: 32 }, (_, card) => card);
  const hand = () => Array.from({ length: 10 }, () => 1 << deck.splice(below(deck.length), 1)[0]!);
  const join = (cards: number[]) => cards.reduce((all, card) => all | card);
  return {
    hands: [join(hand()), join(hand()), join(hand())],
    table: [],
    trump: trumps > 0 ? below(trumps) : 4,
    leader: below(3),
    player: below(3),
    avoids,
  };
}
