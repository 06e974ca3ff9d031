import { countBits, highest, lowest } from '../core/utils/BitUtils';
import type { Position } from './Position';
import {
  CASHES_SHIFT,
  CAUGHT_SHIFT,
  DUCKS_SHIFT,
  EXIT_SHIFT,
  factsOfAvoiding,
  factsOfTaking,
  LEAVES_SHIFT,
  LENGTH_SHIFT,
  SURE_SHIFT,
} from './suitFacts';
import { createSuitTables, fillSuitTables, SUIT_SETS } from './suitTables';

/*
 * The solver. All hands are known, one player wants many tricks (or few, on a misère), and the two others
 * play together against that player. How many tricks does the player take if everybody plays perfectly?
 * All-pass deals are solved like a misère.
 *
 * The search only answers yes-or-no questions: does the player still take at least `need` tricks? Whoever has
 * to act looks for one card that decides this in their favour. As soon as it is found, the other cards
 * needn't be tried. `search` begins with a guess and asks for one trick more or less until the answer
 * changes.
 *
 * A trick passes through four functions that call each other and all answer this question: `playFirst`,
 * `playSecond`, `playThird` and `endTrick`, which goes on to the next trick. Trying every line of play would
 * take far too long, so:
 *
 * - `suitFacts` knows tricks that are certain from the cards of one suit. Often these settle the question.
 * - Results of positions between two tricks are cached. Positions that are the same in effect share an entry.
 * - If a hand holds cards that are neighbours, such as the queen and the king, only one of them is tried.
 * - The card that decided a similar position before is tried first.
 *
 * On a desktop computer a full deal then takes 0.1 ms and a misère 0.6 ms, with the hardest near 10 ms.
 *
 * A set of cards is a number with one bit per card: bit 8 × suit + rank. Who holds a card never changes
 * during a search, so a position is simply the set of cards still in play (`cards`) and the seat that leads.
 * Seats are numbered from the player whose tricks are counted (0), and the trumps are swapped with the last
 * suit. Everything is kept in arrays that are created once, because creating objects on the way would slow
 * the search down.
 */

interface Solution {
  /** The best card of the seat to act, as a bit number. -1 if nobody holds any cards. */
  readonly card: number;
  /** How many of the remaining tricks the player takes. */
  readonly tricks: number;
  /** Number of remaining tricks. */
  readonly left: number;
  /** How many positions the search has looked at, not counting those within a trick. */
  readonly nodes: number;
}

/** The cards that each seat holds at the start of the search. */
const hands = new Int32Array(3);
const tables = createSuitTables();
// The search reads these tables at every step. Constants are faster than properties.
const { facts, keys, choices } = tables;
/** The seat that follows each seat in playing order. */
const NEXT = new Int8Array([1, 2, 0]);

/** The bit number of the lowest possible trump, or 32 if there are no trumps. */
let trumpFloor = 32;
/** Whether the player whose tricks are counted avoids them, as in a misère. */
let avoids = false;
let nodes = 0;

/*
 * The cache of positions between two tricks. Positions with the same key are the same in effect (see
 * `suitTables`). An entry packs these numbers:
 *
 *   bits 18 to 31   number of the search: older entries don't count
 *   bits 16 and 17  the seat that leads
 *   bits 8 to 13    the card that decided the last question, plus 1
 *   bits 4 to 7     the highest number of tricks that is still possible for the player
 *   bits 0 to 3     the number of tricks that the player surely takes
 */
const CACHE_BITS = 15;
const cacheKeys = new Int32Array(1 << CACHE_BITS);
const cacheEntries = new Int32Array(1 << CACHE_BITS);
let searchNumber = 0;
/**
 * For each leader and number of remaining tricks, the card that decided the last such position. It is likely
 * to decide the next one as well, so it is tried early.
 */
const killers = new Int8Array(64);

/**
 * Whether the player whose tricks are counted takes at least `need` of the `left` remaining tricks. `leader`
 * leads now, and `cards` are the cards still in play.
 */
function playFirst(cards: number, leader: number, left: number, need: number): boolean {
  if (need <= 0) return true;
  if (need > left) return false;
  nodes++;

  const suit0 = cards & 0xff;
  const suit1 = 0x100 | ((cards >>> 8) & 0xff);
  const suit2 = 0x200 | ((cards >>> 16) & 0xff);
  const suit3 = 0x300 | (cards >>> 24);
  const facts0 = facts[suit0]!;
  const facts1 = facts[suit1]!;
  const facts2 = facts[suit2]!;
  const facts3 = facts[suit3]!;
  if (avoids) {
    if (need > left - countAvoided(leader, left, facts0, facts1, facts2, facts3)) return false;
  } else {
    const cashed = countCashed(leader, facts0, facts1, facts2, facts3);
    if (leader === 0 ? need <= cashed : need > left - cashed) return leader === 0;
    if (trumpFloor < 32 && need <= ((facts3 >> SURE_SHIFT) & 15)) return true;
  }

  const key = keys[suit0]! | (keys[suit1]! << 8) | (keys[suit2]! << 16) | (keys[suit3]! << 24);
  const hash = Math.imul(key ^ leader, 0x9e3779b1);
  const slot = (hash ^ (hash >>> 15)) & ((1 << CACHE_BITS) - 1);
  const tag = (searchNumber << 2) | leader;
  let fewest = 0;
  let most = left;
  let first = -1;
  const entry = cacheEntries[slot]!;
  if (cacheKeys[slot] === key && entry >>> 16 === tag) {
    fewest = entry & 15;
    most = (entry >> 4) & 15;
    if (need <= fewest) return true;
    if (need > most) return false;
    first = ((entry >> 8) & 63) - 1;
  }

  // True if the leader wants the player to take at least `need` tricks, false if the leader wants to prevent
  // it.
  const wanted = (leader === 0) !== avoids;
  const killer = (left << 2) | leader;
  let result = !wanted;
  let moves = choicesOf(leader, cards);
  if (first < 0 || ((moves >>> first) & 1) === 0) first = killers[killer]!;
  let card = first >= 0 && ((moves >>> first) & 1) !== 0 ? first : chooseCard(cards, moves);
  for (;;) {
    if (playSecond(cards, leader, left, need, card) === wanted) {
      result = wanted;
      killers[killer] = card;
      break;
    }
    moves &= ~(1 << card);
    if (moves === 0) {
      card = -1;
      break;
    }
    card = chooseCard(cards, moves);
  }

  if (result) fewest = need;
  else most = need - 1;
  cacheKeys[slot] = key;
  cacheEntries[slot] = (tag << 16) | ((card + 1) << 8) | (most << 4) | fewest;
  return result;
}

/**
 * Picks the card to try first. Normally this is the lowest one. On a misère, it is the highest one of the
 * suit in which the player will soonest be forced to take a trick.
 */
function chooseCard(cards: number, moves: number): number {
  if (!avoids) return lowest(moves);
  let worst = 0;
  let fewest = 16;
  for (let shift = 0; shift < 32; shift += 8) {
    const suit = moves & (0xff << shift);
    if (suit === 0) continue;
    const ducks = (facts[(shift << 5) | ((cards >>> shift) & 0xff)]! >> DUCKS_SHIFT) & 15;
    if (ducks >= fewest) continue;
    fewest = ducks;
    worst = suit;
  }
  return highest(worst);
}

/**
 * Tries the second seat's replies to the card `led`. Returns whether the player whose tricks are counted
 * takes at least `need` of the `left` remaining tricks.
 */
function playSecond(cards: number, leader: number, left: number, need: number, led: number): boolean {
  const seat = NEXT[leader]!;
  if ((hands[seat]! & cards) === 0) return playThird(cards, leader, left, need, led, led);
  const wanted = (seat === 0) !== avoids;
  const moves = repliesOf(seat, cards, led);
  const winners = moves & cardsAbove(led);
  const losers = moves & ~winners;
  // Usually the best card is one that wins the trick or, on a misère, one that doesn't. These are tried
  // first.
  let now = avoids ? losers : winners;
  let later = avoids ? winners : losers;
  while ((now | later) !== 0) {
    if (now === 0) {
      now = later;
      later = 0;
    }
    const card = chooseCard(cards, now);
    now &= ~(1 << card);
    if (playThird(cards, leader, left, need, led, card) === wanted) return wanted;
  }
  return !wanted;
}

/**
 * Tries the third seat's replies, like `playSecond`. `second` is the card of the second seat. If that seat
 * has no cards, `second` is the same as `led`.
 */
function playThird(
  cards: number,
  leader: number,
  left: number,
  need: number,
  led: number,
  second: number,
): boolean {
  const isBeaten = beats(second, led);
  const best = isBeaten ? second : led;
  const holder = isBeaten ? NEXT[leader]! : leader;
  const seat = NEXT[NEXT[leader]!]!;
  const rest = cards & ~(1 << led) & ~(1 << second);
  if ((hands[seat]! & cards) === 0) return endTrick(rest, holder, left, need);

  const wanted = (seat === 0) !== avoids;
  // If two cards are on the table, the beaten one no longer matters. It is left out, so that the cards just
  // above and below it count as neighbours.
  const moves = repliesOf(seat, second === led ? cards : cards & ~(1 << (led + second - best)), led);
  const winners = moves & cardsAbove(best);
  const losers = moves & ~winners;
  const takesFirst = avoids ? seat !== 0 && holder !== 0 : seat === 0 || holder === 0;
  let now = takesFirst ? winners : losers;
  let later = takesFirst ? losers : winners;
  while ((now | later) !== 0) {
    if (now === 0) {
      now = later;
      later = 0;
    }
    const card = 1 << chooseCard(cards, now);
    now &= ~card;
    const taker = (winners & card) !== 0 ? seat : holder;
    if (endTrick(rest & ~card, taker, left, need) === wanted) return wanted;
  }
  return !wanted;
}

const endTrick = (cards: number, taker: number, left: number, need: number): boolean =>
  playFirst(cards, taker, left - 1, taker === 0 ? need - 1 : need);

const beats = (card: number, other: number): boolean =>
  card > other && ((card ^ other) < 8 || card >= trumpFloor);

/** Returns the card that wins the trick. The cards are given in the order played. -1 if there are none. */
const bestOf = (trick: readonly number[]): number =>
  trick.reduce((best, card) => (best < 0 || beats(card, best) ? card : best), -1);

/** All cards that would beat `card`. */
function cardsAbove(card: number): number {
  const higher = (0xff << (card & 24)) & ~((2 << card) - 1);
  return trumpFloor < 32 && card < trumpFloor ? higher | 0xff000000 : higher;
}

/** The cards that a seat can lead. Of neighbouring cards, only the lowest is included. */
function choicesOf(seat: number, cards: number): number {
  const base = seat * SUIT_SETS;
  return (
    choices[base + (cards & 0xff)]! |
    (choices[base + 0x100 + ((cards >>> 8) & 0xff)]! << 8) |
    (choices[base + 0x200 + ((cards >>> 16) & 0xff)]! << 16) |
    (choices[base + 0x300 + (cards >>> 24)]! << 24)
  );
}

/** The cards that a seat can play to the card led: the same suit, or else a trump, or else any card. */
function repliesOf(seat: number, cards: number, led: number): number {
  const base = seat * SUIT_SETS;
  const hand = hands[seat]! & cards;
  const shift = led & 24;
  if (((hand >>> shift) & 0xff) !== 0) {
    return choices[base + (shift << 5) + ((cards >>> shift) & 0xff)]! << shift;
  }
  if (trumpFloor < 32 && hand >>> 24 !== 0) return choices[base + 0x300 + (cards >>> 24)]! << 24;
  return choicesOf(seat, cards);
}

/** Counts the tricks that the leader can take in a row, whatever the opponents play. */
function countCashed(leader: number, facts0: number, facts1: number, facts2: number, facts3: number): number {
  const place = CASHES_SHIFT[leader]!;
  const cashed0 = (facts0 >> place) & 15;
  const cashed1 = (facts1 >> place) & 15;
  const cashed2 = (facts2 >> place) & 15;
  const cashed3 = (facts3 >> place) & 15;
  const sum = cashed0 + cashed1 + cashed2 + cashed3;
  if (trumpFloor === 32) return sum;

  const next = LENGTH_SHIFT[NEXT[leader]!]!;
  const last = LENGTH_SHIFT[NEXT[NEXT[leader]!]!]!;
  const nextTrumps = (facts3 >> next) & 15;
  const lastTrumps = (facts3 >> last) & 15;
  // If the leader can draw all trumps first, no trick of the other suits is lost.
  if (cashed3 >= nextTrumps && cashed3 >= lastTrumps) return sum;
  // While another seat still has trumps, a suit only wins tricks until that seat runs out of it.
  const nextMask = nextTrumps > 0 ? 0 : 15;
  const lastMask = lastTrumps > 0 ? 0 : 15;
  return (
    cashed3 +
    Math.min(cashed0, ((facts0 >> next) & 15) | nextMask, ((facts0 >> last) & 15) | lastMask) +
    Math.min(cashed1, ((facts1 >> next) & 15) | nextMask, ((facts1 >> last) & 15) | lastMask) +
    Math.min(cashed2, ((facts2 >> next) & 15) | nextMask, ((facts2 >> last) & 15) | lastMask)
  );
}

/**
 * Counts the tricks that the player surely avoids on a misère. If an opponent leads, the number depends on
 * the player's weakest suit. If the player leads, they first give the lead away in the suit that is best for
 * this.
 */
function countAvoided(
  leader: number,
  left: number,
  facts0: number,
  facts1: number,
  facts2: number,
  facts3: number,
): number {
  const ducks0 = (facts0 >> DUCKS_SHIFT) & 15;
  const ducks1 = (facts1 >> DUCKS_SHIFT) & 15;
  const ducks2 = (facts2 >> DUCKS_SHIFT) & 15;
  const ducks3 = (facts3 >> DUCKS_SHIFT) & 15;
  const ducks01 = Math.min(ducks0, ducks1);
  const ducks23 = Math.min(ducks2, ducks3);
  if (leader !== 0) {
    const ducks = Math.min(ducks01, ducks23);
    if (ducks > 0 || left === 1) return ducks;
    // The player may have to take this trick, but can then give the lead away and so avoid the next one.
    const leaves0 = (facts0 >> LEAVES_SHIFT) & 3;
    const leaves1 = (facts1 >> LEAVES_SHIFT) & 3;
    const leaves2 = (facts2 >> LEAVES_SHIFT) & 3;
    const leaves3 = (facts3 >> LEAVES_SHIFT) & 3;
    return leaves0 + leaves1 + leaves2 + leaves3 > 1 ? 1 : 0;
  }
  return Math.max(
    Math.min((facts0 >> EXIT_SHIFT) & 15, 1 + Math.min(ducks1, ducks23)),
    Math.min((facts1 >> EXIT_SHIFT) & 15, 1 + Math.min(ducks0, ducks23)),
    Math.min((facts2 >> EXIT_SHIFT) & 15, 1 + Math.min(ducks3, ducks01)),
    Math.min((facts3 >> EXIT_SHIFT) & 15, 1 + Math.min(ducks2, ducks01)),
  );
}

/** Swaps the trumps with the last suit. Applied twice, it gives the same cards again. */
function moveTrumps(cards: number, trump: number): number {
  if (trump > 2) return cards;
  const shift = 8 * trump;
  const others = cards & 0xffffff & ~(0xff << shift);
  return others | ((cards >>> 24) << shift) | (((cards >>> shift) & 0xff) << 24);
}

/** Solves a position. The top of this file explains how. */
export function search({
  hands: held,
  table,
  trump,
  leader: led,
  player,
  avoids: isAvoiding,
}: Position): Solution {
  for (let seat = 0; seat < 3; seat++) hands[seat] = moveTrumps(held[(player + seat) % 3]!, trump);
  const cards = hands[0]! | hands[1]! | hands[2]!;
  if (cards === 0) return { card: -1, tricks: 0, left: 0, nodes: 0 };

  trumpFloor = trump < 4 ? 24 : 32;
  avoids = isAvoiding;
  nodes = 0;
  killers.fill(-1);
  searchNumber = (searchNumber + 1) & 0x3fff;
  if (searchNumber === 0) cacheEntries.fill(-1);
  // With trumps, `factsOfAvoiding` would be wrong: a player who is out of a suit has to trump, which can take
  // the trick.
  const factsOf = avoids ? (trump < 4 ? () => 0 : factsOfAvoiding) : factsOfTaking;
  fillSuitTables(tables, hands, factsOf);

  const from = (led - player + 3) % 3;
  const seats = [from, NEXT[from]!, NEXT[NEXT[from]!]!].filter((seat) => hands[seat] !== 0);
  const leader = seats[0]!;
  const played = table.map((card) => highest(moveTrumps(1 << card, trump)));
  const mover = seats[played.length]!;
  const left = countBits(hands[mover]!);
  const wanted = (mover === 0) !== avoids;

  /** Whether the player takes at least `need` tricks if `card` is played now. */
  const takesAfter = (card: number, need: number): boolean => {
    const trick = [...played, card];
    if (trick.length < seats.length) {
      return trick.length === 1
        ? playSecond(cards, leader, left, need, card)
        : playThird(cards, leader, left, need, trick[0]!, card);
    }
    const best = bestOf(trick);
    const rest = trick.reduce((set, x) => set & ~(1 << x), cards);
    return endTrick(rest, seats[trick.indexOf(best)]!, left, need);
  };

  const legal = played.length === 0 ? choicesOf(mover, cards) : repliesOf(mover, cards, played[0]!);
  const lows: number[] = [];
  for (let rest = legal; rest !== 0; rest &= rest - 1) lows.push(lowest(rest));
  // If several cards lead to the same result, the first one in the list is the answer. So the list is sorted
  // in a way that makes bots play like people: a declarer leads trumps first, and from the top.
  const isDeclarersLead = played.length === 0 && mover === 0 && !avoids;
  const worth = (card: number) => (card & 7) + (card >= trumpFloor ? 8 : 0);
  // For everybody except a leading declarer, the list begins with the lowest card or, on a misère, with the
  // highest. There are two exceptions:
  // - The last seat to play prefers cards that take the trick from an opponent. This doesn't apply to a
  //   misère.
  // - The player of a misère prefers cards that don't take the trick.
  const isDuck = played.length > 0 && mover === 0 && avoids;
  const holding = isDuck || (played.length === seats.length - 1 && !avoids) ? bestOf(played) : -1;
  const canTake = holding >= 0 && (seats[played.indexOf(holding)] === 0) !== (mover === 0);
  const price = (card: number) => (card & 7) - (canTake && beats(card, holding) ? 8 : 0);
  const moves = isDeclarersLead
    ? lows.map((card) => topOfRun(card, cards)).sort((x, y) => worth(y) - worth(x))
    : (isDuck ? lows.map((card) => topOfRun(card, cards)) : lows).sort(
        (x, y) => (price(x) - price(y)) * (avoids ? -1 : 1),
      );
  // Whether the player takes at least `need` tricks. If a card decides this the way the seat to act wants, it
  // moves to the front of `moves`. So the best card is there in the end.
  const takes = (need: number): boolean => {
    if (need <= 0 || need > left) return need <= 0;
    const place = moves.findIndex((card) => takesAfter(card, need) === wanted);
    if (place < 0) return !wanted;
    moves.unshift(...moves.splice(place, 1));
    return wanted;
  };

  let tricks = Math.min(left, Math.max(0, Math.round(estimate(cards, leader))));
  while (!takes(tricks)) tricks--;
  while (takes(tricks + 1)) tricks++;
  return { card: highest(moveTrumps(1 << moves[0]!, trump)), tricks, left, nodes };
}

/**
 * Returns the highest of the player's cards that is worth the same as `card`: no opponent holds a card
 * between the two.
 */
function topOfRun(card: number, cards: number): number {
  let top = card;
  for (let next = card + 1; (next & 7) !== 0; next++) {
    if (((hands[0]! >>> next) & 1) !== 0) top = next;
    else if (((cards >>> next) & 1) !== 0) break;
  }
  return top;
}

/** Guesses the number of tricks, by a formula fitted to solved deals. A bad guess only costs time. */
function estimate(cards: number, leader: number): number {
  const place = avoids ? CAUGHT_SHIFT : SURE_SHIFT;
  let sum = 0;
  for (let suit = 0; suit < 4; suit++) {
    sum += (facts[(suit << 8) | ((cards >>> (8 * suit)) & 0xff)]! >> place) & 15;
  }
  if (avoids) return 0.3 + 0.7 * sum - (leader === 0 ? 0.6 : 0);
  if (trumpFloor === 32) return sum - (leader === 0 ? 0 : 1);
  return 0.75 * sum + countBits(hands[0]! >>> 24) - (leader === 0 ? 1.25 : 1.65);
}
