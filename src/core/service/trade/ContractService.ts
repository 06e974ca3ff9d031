import * as CountService from '../../generator/CountService';
import type { SuitStatistics } from '../../generator/SuitStatistics';
import { Card } from '../../model/Card';
import { Suit } from '../../model/Suit';
import { roundTo } from '../../utils/NumberUtils';
import type { HandWeight } from './HandWeight';

/** A number of tricks less likely than this is not counted on. */
const CAUTIOUS_CHANCE = 0.125;
const PASSOUT_CHANCE = 0.334;

/** Whether it matters who leads the suit. */
function isProblemSuit(cards: readonly Card[]): boolean {
  const leading = CountService.calc_suit(cards, [], true);
  return leading.take_mean !== CountService.calc_suit(cards, [], false).take_mean;
}

/** The fewest tricks with more than the given chance, though not more than one above the mean. */
function fewestTricks(weights: readonly number[], mean: number, chance: number): number {
  const most = Math.floor(mean);
  const tricks = weights.findIndex((weight) => weight > chance);
  return tricks === -1 ? most + 1 : Math.min(tricks, most + 1);
}

const cautiousTricks = ({ take_weight, take_mean }: SuitStatistics) =>
  fewestTricks(take_weight, take_mean, CAUTIOUS_CHANCE);

/** The tricks to expect of a hand in a contract; `first` when it leads the first trick. */
export function getContract(weight: HandWeight, cards: readonly Card[], trump: Suit, first: boolean): number {
  const hasAce = (suit: Suit) => cards.includes(suit * 10 + 7);
  const trumps = Card.ofSuit(cards, trump);
  const isTrumpProblem = isProblemSuit(trumps);
  // Trumps that take no trick of their own suit can ruff, or draw those of the others.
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
    // The others lead, and the declarer may lose the lead in trumps as well.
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

/** The tricks to expect of a hand in all-pass play. */
export const getPassoutTricks = ({ suits }: HandWeight): number =>
  suits.reduce((sum, suit) => sum + fewestTricks(suit.drop_weight, suit.take_mean, PASSOUT_CHANCE), 0);

/** The longest suit, of several the better one; no trump when every suit brings a trick and none is long. */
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

/** The tricks that a hand takes at no trump from the top, whatever the others hold. */
export function getContractNT(cards: readonly Card[]): number {
  return Suit.ALL.reduce((sum, suit) => sum + countSure(Card.ofSuit(cards, suit).map(Card.face)), 0);
}

/** Each sure trick draws the lowest missing card at least. */
function countSure(held: readonly number[]): number {
  const missing = Card.FACES.filter((face) => !held.includes(face));
  const fromTop = held.toSorted((a, b) => b - a);
  const lost = fromTop.findIndex((face, i) => i < missing.length && missing[missing.length - 1] > face);
  return lost === -1 ? held.length : lost;
}
