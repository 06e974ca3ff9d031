/**
 * What the cards of one suit tell by themselves, whatever the other suits hold. Seat 0 is the player whose
 * tricks are counted, 1 and 2 are his opponents in playing order.
 *
 * A suit is written as who holds its cards, from the lowest up and without gaps: the low byte has a bit for
 * each card of seats 0 and 2, the high byte for each of seats 1 and 2. `HOLDER_BITS` adds a card.
 */
export const HOLDER_BITS = [0x001, 0x100, 0x101] as const;

/** Four bits for each fact, by its place. */
export const LENGTH_SHIFT = [0, 4, 8] as const;
/** Tricks that a seat cashes on the lead, before it must let the other side in. */
export const CASHES_SHIFT = [12, 16, 20] as const;
/** Tricks that seat 0 takes with these cards as trumps, whoever leads. */
export const SURE_SHIFT = 24;

/** How many leads of his opponents seat 0 can duck in a row, `NEVER_CAUGHT` when they never catch him. */
export const DUCKS_SHIFT = 0;
/** Tricks that seat 0 gets rid of by leading the suit and ducking it from then on; 0 when he keeps the lead. */
export const EXIT_SHIFT = 4;
/** Cards with which he can be caught. */
export const CAUGHT_SHIFT = 8;
/**
 * Whether he leaves the lead with this suit once he has been caught in another one, though an opponent may have thrown
 * a card of it away: 2 where he cannot be caught in it first, else 1, and 0 for no. With two in all he surely can.
 */
export const LEAVES_SHIFT = 12;
const NEVER_CAUGHT = 15;

/** Worked out when a suit is first met; the upper bit tells the known from the unknown. */
const taking = new Int32Array(0x10000);
const avoiding = new Int32Array(0x10000);
const KNOWN = 1 << 31;

/** Facts for play in which seat 0 takes tricks. */
export const factsOfTaking = (suit: number): number =>
  taking[suit] || (taking[suit] = KNOWN | findTaking(readHands(suit)));

/** Facts for play without trumps in which he avoids them. */
export const factsOfAvoiding = (suit: number): number =>
  avoiding[suit] || (avoiding[suit] = KNOWN | findAvoiding(readHands(suit)));

type Hands = readonly [readonly number[], readonly number[], readonly number[]];

function readHands(suit: number): Hands {
  const hands: [number[], number[], number[]] = [[], [], []];
  for (let card = 0; card < 8; card++) {
    const holder = HOLDER_BITS.indexOf(((suit >> card) & 0x101) as 1);
    if (holder >= 0) hands[holder]!.push(card);
  }
  return hands;
}

function findTaking([mine, next, last]: Hands): number {
  return (
    (mine.length << LENGTH_SHIFT[0]) |
    (next.length << LENGTH_SHIFT[1]) |
    (last.length << LENGTH_SHIFT[2]) |
    (countCashed(mine, [], [next, last]) << CASHES_SHIFT[0]) |
    (countCashed(next, last, [mine]) << CASHES_SHIFT[1]) |
    (countCashed(last, next, [mine]) << CASHES_SHIFT[2]) |
    (countSure(mine, [...next, ...last]) << SURE_SHIFT)
  );
}

/** A seat leads from the top for as long as no foe can beat the card and its partner can stay below it. */
function countCashed(
  hand: readonly number[],
  partner: readonly number[],
  foes: readonly (readonly number[])[],
) {
  const strongest = Math.max(...foes.flat());
  const longest = Math.max(...foes.map((foe) => foe.length));
  const rest = [...partner];
  let count = 0;
  for (const card of hand.toReversed()) {
    if (count < longest && card < strongest) break;
    if (rest.length > 0) {
      const below = rest.findLastIndex((other) => other < card);
      if (below < 0) break;
      rest.splice(below, 1);
    }
    count++;
  }
  return count;
}

/** Each higher card of the foes can beat one of the hand's. */
function countSure(hand: readonly number[], foes: readonly number[]): number {
  let beaters = 0;
  let sure = 0;
  for (let card = 7; card >= 0; card--) {
    if (foes.includes(card)) beaters++;
    else if (hand.includes(card)) beaters > 0 ? beaters-- : sure++;
  }
  return sure;
}

function findAvoiding([mine, next, last]: Hands): number {
  const theirs = [...next, ...last].sort((x, y) => x - y);
  const caught = mine.filter((card, i) => i >= theirs.length || card > theirs[i]!).length;
  const ducks = countDucks(mine, theirs);
  const leaves = canLeave(mine, next, last) ? (ducks > 0 ? 2 : 1) : 0;
  return (
    (ducks << DUCKS_SHIFT) |
    (findExit(mine, next, last) << EXIT_SHIFT) |
    (caught << CAUGHT_SHIFT) |
    (leaves << LEAVES_SHIFT)
  );
}

/** An opponent has to take his lowest card, whichever one of theirs is gone. */
function canLeave([lowest]: readonly number[], next: readonly number[], last: readonly number[]): boolean {
  const takes = [next, last].filter((foe) => foe[0]! > lowest!);
  return takes.length === 2 || takes.some((foe) => foe.length > 1);
}

/** The opponents lead their lowest cards; the player needs a lower one each time. */
function countDucks(mine: readonly number[], theirs: readonly number[]): number {
  const caught = mine.findIndex((card, i) => i < theirs.length && card > theirs[i]!);
  return caught < 0 ? NEVER_CAUGHT : caught;
}

function findExit(mine: readonly number[], next: readonly number[], last: readonly number[]): number {
  const exits = mine.filter((card) => next[0]! > card || last[0]! > card);
  return Math.max(0, ...exits.map((card) => ducksAfter(card, mine, next, last)));
}

/** The tricks lost for sure when he leads the card, whatever his opponents play to it. */
function ducksAfter(card: number, mine: readonly number[], next: readonly number[], last: readonly number[]) {
  const rest = mine.filter((other) => other !== card);
  const replies = (next.length > 0 ? next : [-1]).flatMap((x) =>
    (last.length > 0 ? last : [-1]).map((y) => [x, y]),
  );
  const counts = replies.map((reply) => {
    const theirs = [...next, ...last].filter((other) => !reply.includes(other)).sort((x, y) => x - y);
    return countDucks(rest, theirs);
  });
  return Math.min(NEVER_CAUGHT, 1 + Math.min(...counts));
}
