/*
 * What the cards of one suit guarantee, whatever the other suits are like: for example, whoever holds the ace
 * and the king can take two tricks at once. The search looks these facts up at every step, and often needs
 * nothing else.
 *
 * Seat 0 is the player whose tricks are counted. Seats 1 and 2 are the opponents, in playing order.
 *
 * Only the order of the cards matters, not their ranks, so a suit is described by who holds its lowest card,
 * its second lowest and so on. Cards that have been played leave no gap. This pattern takes two bits per
 * card, one in the low byte and one in the high byte:
 *
 *   card, from the lowest   1st  2nd  3rd  4th
 *   held by seat             0    2    1    0
 *   bit in the low byte      1    1    0    1
 *   bit in the high byte     0    1    1    0
 *
 * There are 9,841 patterns. The facts of each are computed when it first occurs, and then kept, packed in one
 * number.
 */

/**
 * The two bits that mark a card as held by seat 0, 1 or 2 in a pattern (see the top of this file). They are
 * shifted to the card's position.
 */
export const HOLDER_BITS = [0x001, 0x100, 0x101] as const;

// The facts of a pattern are packed in one number, with four bits for each. The constants ending in `_SHIFT`
// say at which bit a fact begins. First come the facts for play in which the player wants tricks.

/** How many cards of the suit each seat holds. */
export const LENGTH_SHIFT = [0, 4, 8] as const;
/** How many tricks each seat can take in a row by leading the suit, whatever its opponents play. */
export const CASHES_SHIFT = [12, 16, 20] as const;
/** How many tricks the player surely takes with these cards if they are trumps, whoever leads. */
export const SURE_SHIFT = 24;

// The facts for a misère, in which the player avoids tricks.

/**
 * How many times in a row the opponents can lead this suit before they can force the player to take a trick.
 * `NEVER_CAUGHT` if they never can.
 */
export const DUCKS_SHIFT = 0;
/**
 * How many tricks in a row the player surely avoids by leading this suit. 0 if the player might keep the
 * lead.
 */
export const EXIT_SHIFT = 4;
/**
 * How many tricks the opponents might force the player to take in this suit. Only used to guess the result
 * before the search.
 */
export const CAUGHT_SHIFT = 8;
/**
 * Whether the player can give the lead away in this suit after being forced to take a trick. This has to work
 * even if an opponent has discarded a card of the suit.
 *
 * - 0: no
 * - 1: yes, unless the forced trick was in this suit
 * - 2: yes, and the player can't be forced to take the first trick in this suit
 *
 * If the numbers of the four suits add up to 2 or more, the player can surely give the lead away.
 */
export const LEAVES_SHIFT = 12;
/** Stands for a suit in which the player can never be forced to take a trick. */
const NEVER_CAUGHT = 15;

// The facts of each pattern. An entry of 0 hasn't been computed yet. All others have the top bit set
// (`KNOWN`), so they are never 0.
const taking = new Int32Array(0x10000);
const avoiding = new Int32Array(0x10000);
const KNOWN = 1 << 31;

/**
 * Returns the facts for a player who wants tricks. `suit` is a pattern, as explained at the top of this file.
 */
export const factsOfTaking = (suit: number): number =>
  taking[suit] || (taking[suit] = KNOWN | findTaking(readHands(suit)));

/**
 * Returns the facts for a player who avoids tricks. `suit` is a pattern, as explained at the top of this
 * file. The facts are only valid without trumps.
 */
export const factsOfAvoiding = (suit: number): number =>
  avoiding[suit] || (avoiding[suit] = KNOWN | findAvoiding(readHands(suit)));

/**
 * The cards of one suit in each seat's hand, from low to high. 0 stands for the suit's lowest card, 1 for the
 * next, and so on.
 */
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

/**
 * Counts the tricks that a hand can take in a row by leading its cards from the top. It stops where an
 * opponent can beat the card, or where the partner would have to.
 */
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

/**
 * Counts the cards that surely take a trick. Each of the opponents' cards can beat one lower card of the
 * hand. All other cards of the hand are sure.
 */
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

/**
 * Whether the player can surely give the lead away with their lowest card of the suit. This has to work even
 * if an opponent has discarded a card of the suit.
 */
function canLeave([lowest]: readonly number[], next: readonly number[], last: readonly number[]): boolean {
  const takes = [next, last].filter((foe) => foe[0]! > lowest!);
  return takes.length === 2 || takes.some((foe) => foe.length > 1);
}

/**
 * Counts how many tricks in a row the player can avoid if the opponents lead their lowest cards one after the
 * other. Returns `NEVER_CAUGHT` if the player can avoid them all.
 */
function countDucks(mine: readonly number[], theirs: readonly number[]): number {
  const caught = mine.findIndex((card, i) => i < theirs.length && card > theirs[i]!);
  return caught < 0 ? NEVER_CAUGHT : caught;
}

/**
 * Tries each card that an opponent has to beat. Returns how many tricks the player surely avoids by leading
 * the best of them, or 0 if there is none.
 */
function findExit(mine: readonly number[], next: readonly number[], last: readonly number[]): number {
  const exits = mine.filter((card) => next[0]! > card || last[0]! > card);
  return Math.max(0, ...exits.map((card) => ducksAfter(card, mine, next, last)));
}

/** How many tricks the player surely avoids by leading this card, whatever the opponents play to it. */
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
