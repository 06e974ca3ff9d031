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
 * One question is asked over and over: does the player still take at least `need` tricks? Whoever is to move
 * looks for a card that settles it in his favour. The number of tricks is where the answer turns.
 *
 * A position within a search is a set of cards in play, a bit each: who holds a card never changes. Seats are
 * counted from the player whose tricks are counted (0); trumps, if any, are moved to the last suit. All state
 * is kept in arrays made once, so that a search allocates nothing on its way.
 */

interface Solution {
  /** The bit number of a card that reaches the result, -1 when nobody holds any. */
  readonly card: number;
  /** What the player takes of the tricks that are left. */
  readonly tricks: number;
  readonly left: number;
  /** Positions looked at between tricks. */
  readonly nodes: number;
}

const hands = new Int32Array(3);
const tables = createSuitTables();
// Names of this file's own: the search reads them at every step.
const { facts, keys, choices } = tables;
const NEXT = new Int8Array([1, 2, 0]);

/** The lowest trump, or beyond the last card. */
let trumpFloor = 32;
let avoids = false;
let nodes = 0;

/*
 * What is known of positions between tricks: the names of the cards in play, and packed in one number the
 * search, who leads, the card that settled it last, and the most and the fewest tricks.
 */
const CACHE_BITS = 15;
const cacheKeys = new Int32Array(1 << CACHE_BITS);
const cacheEntries = new Int32Array(1 << CACHE_BITS);
let searchNumber = 0;
/** The card that last settled a position, by tricks left and who leads. */
const killers = new Int8Array(64);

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

/** The cheapest card or, where the player avoids tricks, the highest of the suit in which he is caught first. */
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

function playSecond(cards: number, leader: number, left: number, need: number, led: number): boolean {
  const seat = NEXT[leader]!;
  if ((hands[seat]! & cards) === 0) return playThird(cards, leader, left, need, led, led);
  const wanted = (seat === 0) !== avoids;
  const moves = repliesOf(seat, cards, led);
  const winners = moves & cardsAbove(led);
  const losers = moves & ~winners;
  // Who wants the trick tries first what takes it, who does not what loses it.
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

/** `second` is the card led where the second seat sits out. */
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
  // The beaten card parts no neighbours any more.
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

/** The card that takes a trick, by the order played; -1 for none. */
const bestOf = (trick: readonly number[]): number =>
  trick.reduce((best, card) => (best < 0 || beats(card, best) ? card : best), -1);

function cardsAbove(card: number): number {
  const higher = (0xff << (card & 24)) & ~((2 << card) - 1);
  return trumpFloor < 32 && card < trumpFloor ? higher | 0xff000000 : higher;
}

function choicesOf(seat: number, cards: number): number {
  const base = seat * SUIT_SETS;
  return (
    choices[base + (cards & 0xff)]! |
    (choices[base + 0x100 + ((cards >>> 8) & 0xff)]! << 8) |
    (choices[base + 0x200 + ((cards >>> 16) & 0xff)]! << 16) |
    (choices[base + 0x300 + (cards >>> 24)]! << 24)
  );
}

/** The suit led, else a trump, else anything. */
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

/** Tricks that the leader's side takes from the top before the other comes in. */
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
  if (cashed3 >= nextTrumps && cashed3 >= lastTrumps) return sum;
  // Trumps stay out: a suit is good until the first of their holders is void.
  const nextMask = nextTrumps > 0 ? 0 : 15;
  const lastMask = lastTrumps > 0 ? 0 : 15;
  return (
    cashed3 +
    Math.min(cashed0, ((facts0 >> next) & 15) | nextMask, ((facts0 >> last) & 15) | lastMask) +
    Math.min(cashed1, ((facts1 >> next) & 15) | nextMask, ((facts1 >> last) & 15) | lastMask) +
    Math.min(cashed2, ((facts2 >> next) & 15) | nextMask, ((facts2 >> last) & 15) | lastMask)
  );
}

/** Tricks that the player surely gets rid of: by ducking in every suit, on the lead after an exit in one. */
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
    // He may be caught at once, but then he gets rid of the next trick.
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

/** Changes the places of the trumps and the last suit. */
function moveTrumps(cards: number, trump: number): number {
  if (trump > 2) return cards;
  const shift = 8 * trump;
  const others = cards & 0xffffff & ~(0xff << shift);
  return others | ((cards >>> 24) << shift) | (((cards >>> shift) & 0xff) << 24);
}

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
  // A trump can take a trick that the player means to duck.
  const factsOf = avoids ? (trump < 4 ? () => 0 : factsOfAvoiding) : factsOfTaking;
  fillSuitTables(tables, hands, factsOf);

  const from = (led - player + 3) % 3;
  const seats = [from, NEXT[from]!, NEXT[NEXT[from]!]!].filter((seat) => hands[seat] !== 0);
  const leader = seats[0]!;
  const played = table.map((card) => highest(moveTrumps(1 << card, trump)));
  const mover = seats[played.length]!;
  const left = countBits(hands[mover]!);
  const wanted = (mover === 0) !== avoids;

  /** Whether the player takes so many tricks once the card is played. */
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
  // Of cards that do equally well a declarer leads trumps first, and from the top.
  const isDeclarersLead = played.length === 0 && mover === 0 && !avoids;
  const worth = (card: number) => (card & 7) + (card >= trumpFloor ? 8 : 0);
  // Else people part with the cheapest; the last hand rather takes what it can. Who plays misère ducks from the top.
  const isDuck = played.length > 0 && mover === 0 && avoids;
  const holding = isDuck || (played.length === seats.length - 1 && !avoids) ? bestOf(played) : -1;
  const canTake = holding >= 0 && (seats[played.indexOf(holding)] === 0) !== (mover === 0);
  const price = (card: number) => (card & 7) - (canTake && beats(card, holding) ? 8 : 0);
  const moves = isDeclarersLead
    ? lows.map((card) => topOfRun(card, cards)).sort((x, y) => worth(y) - worth(x))
    : (isDuck ? lows.map((card) => topOfRun(card, cards)) : lows).sort(
        (x, y) => (price(x) - price(y)) * (avoids ? -1 : 1),
      );
  // The card that settled the last question goes first.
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

/** The highest of the declarer's neighbouring cards from this one up. */
function topOfRun(card: number, cards: number): number {
  let top = card;
  for (let next = card + 1; (next & 7) !== 0; next++) {
    if (((hands[0]! >>> next) & 1) !== 0) top = next;
    else if (((cards >>> next) & 1) !== 0) break;
  }
  return top;
}

/** A first guess, fitted to solved deals: the nearer it is, the fewer questions are asked. */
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
