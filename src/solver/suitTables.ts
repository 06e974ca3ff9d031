import { highest, lowest } from '../core/utils/BitUtils';
import { HOLDER_BITS } from './suitFacts';

/*
 * What one search looks up about a suit, by its number in the upper two bits and the cards of it that are still
 * in play: who holds a card does not change, so that there are few such sets.
 */

export const SUIT_SETS = 4 << 8;

interface SuitTables {
  readonly facts: Int32Array;
  /** Two sets of cards have one name when the same seats hold them in the same order. */
  readonly keys: Uint8Array;
  /** For each seat the lowest of every run of neighbouring cards: the others of a run do the same. */
  readonly choices: Uint8Array;
}

export const createSuitTables = (): SuitTables => ({
  facts: new Int32Array(SUIT_SETS),
  keys: new Uint8Array(SUIT_SETS),
  choices: new Uint8Array(3 * SUIT_SETS),
});

const holders = new Int8Array(8);
/** Who holds a set of cards, as `suitFacts` writes it, with the number of cards above it. */
const patterns = new Int32Array(256);
/** The first set met with a pattern, and in the upper bits when it was met. */
const firstOfPattern = new Int32Array(0x10000);
let fillNumber = 0;

export function fillSuitTables(
  tables: SuitTables,
  hands: Int32Array,
  factsOf: (pattern: number) => number,
): void {
  for (let suit = 0; suit < 4; suit++) fillSuit(suit, tables, hands, factsOf);
}

function fillSuit(
  suit: number,
  { facts, keys, choices }: SuitTables,
  hands: Int32Array,
  factsOf: (pattern: number) => number,
): void {
  const base = suit << 8;
  let all = 0;
  for (let seat = 0; seat < 3; seat++) {
    const cards = (hands[seat]! >>> (8 * suit)) & 0xff;
    all |= cards;
    for (let rest = cards; rest !== 0; rest &= rest - 1) holders[lowest(rest)] = seat;
  }
  fillNumber = (fillNumber + 1) & 0x7fffff;
  if (fillNumber === 0) firstOfPattern.fill(-1);

  facts[base] = factsOf(0);
  // Every subset after its own subsets.
  for (let cards = -all & all; cards !== 0; cards = (cards - all) & all) {
    const card = highest(cards);
    const lower = cards ^ (1 << card);
    const seat = holders[card]!;
    const count = patterns[lower]! >> 16;
    const pattern = (patterns[lower]! & 0xffff) | (HOLDER_BITS[seat]! << count);
    patterns[cards] = ((count + 1) << 16) | pattern;
    facts[base | cards] = factsOf(pattern);

    const first = firstOfPattern[pattern]!;
    if (first >> 8 !== fillNumber) firstOfPattern[pattern] = (fillNumber << 8) | cards;
    keys[base | cards] = firstOfPattern[pattern]! & 0xff;

    for (let other = 0; other < 3; other++) {
      choices[other * SUIT_SETS + base + cards] = choices[other * SUIT_SETS + base + lower]!;
    }
    if (lower === 0 || holders[highest(lower)] !== seat)
      choices[seat * SUIT_SETS + base + cards]! |= 1 << card;
  }
}
