import { Convention } from '../../src/core/model/Convention';
import type { RoundSnapshot } from '../../src/core/model/RoundSnapshot';
import { MT } from '../../src/core/utils/MersenneTwister';
import * as StateUtils from '../../src/core/utils/StateUtils';
import { playRandomDeal } from '../../tests/support/randomDeal';

const DEALS = 300;
const ROUNDS = 20;

/**
 * Measures how many positions per second a bot can look at. Plays each legal card in many positions. Then
 * reads what a bot needs first: the phase, whose turn it is, and which cards may be played.
 */
export async function run(): Promise<void> {
  const rows: Record<string, object> = {};
  for (const [kind, bid] of [
    ['whist', 0.5],
    ['all-pass', 0],
  ] as const) {
    const positions = playedPositions(bid);
    rows[kind] = {
      // `appendCard` is faster than a copy, because it reuses the tricks computed for the previous position.
      'next positions per second': measure(positions, (position, card) => position.appendCard(card)),
      'copies with a card played per second': measure(positions, StateUtils.evaluateMove),
    };
  }
  console.table(rows);
}

function measure(
  positions: readonly RoundSnapshot[],
  play: (position: RoundSnapshot, card: number) => RoundSnapshot,
): number {
  let best = 0;
  // The first runs are slower, until Node has compiled the code. Only the fastest run counts.
  for (let i = 0; i < ROUNDS; i++) {
    let count = 0;
    let read = 0;
    const start = performance.now();
    for (const position of positions) {
      for (const card of position.availableMoves) {
        const next = play(position, card);
        read += next.phase + next.current + next.availableMoves.length;
        count++;
      }
    }
    if (read === 0) throw new Error('Nothing was read');
    best = Math.max(best, (count / (performance.now() - start)) * 1000);
  }
  return Math.round(best);
}

function playedPositions(bid: number): RoundSnapshot[] {
  const convention = Convention.createDefault('Sochi');
  const random = new MT(1).randomFloat;
  const positions: RoundSnapshot[] = [];
  for (let i = 0; i < DEALS; i++) {
    for (const round of playRandomDeal(convention, { bid, misere: 0, offer: 0 }, random)) {
      if (round.availableMoves.length > 0 && !round.isLastTurnRequiresConfirm) positions.push(round.now);
    }
  }
  return positions;
}
