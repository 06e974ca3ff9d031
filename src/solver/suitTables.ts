import { highest, lowest } from '../core/utils/BitUtils';
import { HOLDER_BITS } from './suitFacts';

/*
 * Tables that tell the search everything about a suit at once. In a search, nobody gets new cards, so a suit
 * can only lose some: it has at most 256 states. The tables are filled for all of them when a search begins.
 * The index is the suit times 256 plus the set of its cards still in play (one bit per card).
 */

/** Number of sets of cards that the tables cover: 256 for each of the four suits. */
export const SUIT_SETS = 4 << 8;

interface SuitTables {
  /** The facts about the suit, packed in one number (see `suitFacts.ts`). */
  readonly facts: Int32Array;
  /**
   * The suit's part of the key for the search's cache. It is the same for all sets in which the same seats
   * hold the lowest card, the second lowest and so on.
   */
  readonly keys: Uint8Array;
  /** The cards worth trying, for each seat. Of neighbouring cards in one hand, only the lowest is listed. */
  readonly choices: Uint8Array;
}

export const createSuitTables = (): SuitTables => ({
  facts: new Int32Array(SUIT_SETS),
  keys: new Uint8Array(SUIT_SETS),
  choices: new Uint8Array(3 * SUIT_SETS),
});

/** The seat that holds each card of the current suit, indexed by rank. */
const holders = new Int8Array(8);
/** The pattern of each set of cards (see `suitFacts.ts`). The upper 16 bits contain the number of cards. */
const patterns = new Int32Array(256);
/**
 * For each pattern, the first set of cards in the current suit that has it. The upper bits contain the
 * `fillNumber` of that suit, so that entries from earlier suits can be told apart.
 */
const firstOfPattern = new Int32Array(0x10000);
/**
 * The number of the current suit, counted over all searches. Entries of `firstOfPattern` with another number
 * are out of date.
 */
let fillNumber = 0;

/** Fills the tables for a search. `hands` are the cards of each seat. */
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
  // Goes through all sets of the suit's cards in ascending order. Each builds on the entry for `lower`, the
  // same set without its highest card.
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
