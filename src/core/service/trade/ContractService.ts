import * as CountService from '../../generator/CountService';
import type { SuitStatistics } from '../../generator/SuitStatistics';
import { Card } from '../../model/Card';
import { Suit } from '../../model/Suit';
import { roundTo } from '../../utils/NumberUtils';
import type { HandWeight } from './HandWeight';

/**
 * An estimate ignores numbers of tricks whose probability is below a limit: `CAUTIOUS_CHANCE` for contracts,
 * `PASSOUT_CHANCE` for all-pass deals.
 */
const CAUTIOUS_CHANCE = 0.125;
const PASSOUT_CHANCE = 0.334;

/** Whether the expected tricks of a suit depend on who leads it. */
function isProblemSuit(cards: readonly Card[]): boolean {
  const leading = CountService.calc_suit(cards, [], true);
  return leading.take_mean !== CountService.calc_suit(cards, [], false).take_mean;
}

/**
 * Returns the lowest number of tricks that is more probable than `chance`, but at most the next whole number
 * above `mean`. `weights` are the probabilities of 0 to 8 tricks.
 */
function fewestTricks(weights: readonly number[], mean: number, chance: number): number {
  const most = Math.floor(mean);
  const tricks = weights.findIndex((weight) => weight > chance);
  return tricks === -1 ? most + 1 : Math.min(tricks, most + 1);
}

const cautiousTricks = ({ take_weight, take_mean }: SuitStatistics) =>
  fewestTricks(take_weight, take_mean, CAUTIOUS_CHANCE);

/** Estimates how many tricks a hand takes in a contract. `first` means that it leads the first trick. */
export function getContract(weight: HandWeight, cards: readonly Card[], trump: Suit, first: boolean): number {
  const hasAce = (suit: Suit) => cards.includes(suit * 10 + 7);
  const trumps = Card.ofSuit(cards, trump);
  const isTrumpProblem = isProblemSuit(trumps);
  // Number of trumps that aren't expected to take a trick. While it is above 0, the other suits are estimated
  // cautiously. Each suit that loses tricks in its estimate this way reduces the number by one.
  let spare = trump === Suit.NO_TRUMP ? 0 : trumps.length - weight.suits[trump].take_mean;
  let tricks = 0;

  for (const suit of Suit.ALL) {
    const statistics = weight.suits[suit];
    if (suit === trump) {
      tricks += statistics.take_mean;
      continue;
    }
    const isDoubtful = trump === Suit.NO_TRUMP || spare > 0 || isProblemSuit(Card.ofSuit(cards, suit));
    let taken = Math.floor(roundTo(statistics.take_mean, 3));
    if (isDoubtful) {
      taken = cautiousTricks(statistics);
      if (spare > 0 && taken < Math.floor(statistics.take_mean)) spare--;
    }
    // A suit without its ace loses a trick if two things come together: another player leads first, and the
    // number of trump tricks depends on who leads trumps.
    if (!first && !hasAce(suit) && isTrumpProblem) taken -= Math.min(1, taken);
    tricks += taken;
  }

  const lacksTopTrump = trump !== Suit.NO_TRUMP && !hasAce(trump);
  const isOverrated =
    (tricks >= 7 && lacksTopTrump && trumps.length <= 3) ||
    (tricks >= 8 && lacksTopTrump && trumps.length <= 4) ||
    (tricks >= 9 && getContractNT(cards) < Math.round(tricks));
  return roundTo(isOverrated ? tricks - 1 : tricks, 3);
}

/** Estimates how many tricks a hand has to take in an all-pass deal. */
export const getPassoutTricks = ({ suits }: HandWeight): number =>
  suits.reduce((sum, suit) => sum + fewestTricks(suit.drop_weight, suit.take_mean, PASSOUT_CHANCE), 0);

/**
 * Chooses the longest suit as trumps, and among equally long ones usually the one with the most tricks.
 * Returns no trump if every suit takes a trick and none has four cards.
 */
export function getTrump({ suits }: HandWeight): Suit {
  const longest = Math.max(...suits.map((suit) => suit.length));
  let best = -1;
  let trump: Suit | undefined;
  for (const suit of Suit.ALL) {
    const { length, take_mean } = suits[suit];
    if (length === longest && take_mean >= best) trump = suit;
    best = Math.max(best, take_mean);
  }
  trump ??= suits.findLastIndex((suit) => suit.length === longest);
  const isEven = suits.every((suit) => suit.take_mean >= 1) && suits[trump].length < 4;
  return isEven ? Suit.NO_TRUMP : trump;
}

/**
 * Counts the tricks that a hand can take without trumps by leading its high cards, wherever the other cards
 * are.
 */
export function getContractNT(cards: readonly Card[]): number {
  return Suit.ALL.reduce((sum, suit) => sum + countSure(Card.ofSuit(cards, suit).map(Card.face)), 0);
}

/**
 * Counts the tricks that a hand surely takes by leading one suit from the top. Each trick draws at least one
 * of the missing cards. Once none are left, the remaining cards of the suit win, too.
 */
function countSure(held: readonly number[]): number {
  const missing = Card.FACES.filter((face) => !held.includes(face));
  const fromTop = held.toSorted((a, b) => b - a);
  const lost = fromTop.findIndex((face, i) => i < missing.length && missing[missing.length - 1] > face);
  return lost === -1 ? held.length : lost;
}
