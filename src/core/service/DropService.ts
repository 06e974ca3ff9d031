import * as CountService from '../generator/CountService';
import { Card } from '../model/Card';
import { Drop } from '../model/Drop';
import { Suit } from '../model/Suit';
import { clamp, roundTo } from '../utils/NumberUtils';

/** Added to the weight of drops that contain trumps, in tricks, so that these are hardly ever chosen. */
const TRUMP_PENALTY = 2;

/**
 * Chooses the drop: the two cards that the declarer puts aside after picking up the talon. Every possible
 * pair gets a weight: the number of tricks that the hand is expected to lose without these cards. In a
 * misère, the weight is the number of tricks that the hand avoids without them.
 */
export class DropService {
  readonly #trump: Suit;
  readonly #tableCards: readonly Card[];
  readonly #isBeforePlay: boolean;

  /**
   * `trump` is 4 for a contract without trumps and for a misère. `tableCards` are the cards on the table,
   * which are never part of a drop. `isBeforePlay` marks drops with `suit_maxed` if one of their suits can't
   * be improved by dropping.
   */
  constructor(trump: Suit, tableCards: readonly Card[], isBeforePlay: boolean) {
    this.#trump = trump;
    this.#tableCards = tableCards;
    this.#isBeforePlay = isBeforePlay;
  }

  /**
   * Lists all possible drops of a hand, best first: the best one costs the fewest tricks or, in a misère,
   * saves the most. If one card of the drop is already `known`, lists only drops with this card.
   */
  calc_drop(cards: readonly Card[], misere: boolean, known?: Card): Drop[] {
    const free = cards.filter((card) => !this.#tableCards.includes(card));
    const pairs =
      known === undefined
        ? free.flatMap((card, i) => free.slice(0, i).map((earlier) => [card, earlier] as const))
        : free.filter((card) => card !== known).map((card) => [card, known] as const);
    return this.#weigh(pairs, cards, misere).sort((a, b) =>
      misere ? b.weight - a.weight : a.weight - b.weight,
    );
  }

  #weigh(pairs: readonly (readonly [Card, Card])[], cards: readonly Card[], misere: boolean): Drop[] {
    const suits = Suit.ALL.map((suit) => Card.ofSuit(cards, suit));
    const statistics = suits.map((suit) => CountService.calc_suit(suit, [], !misere));
    const forcedTricks = statistics.reduce((sum, suit) => sum + suit.drop_mean, 0);
    const tricksOf = statistics.map(({ drop_mean, take_mean }, suit) =>
      misere ? drop_mean : take_mean + (suit === this.#trump ? TRUMP_PENALTY : 0),
    );
    const isMaxed = statistics.map(
      ({ length }, suit) => this.#isBeforePlay && tricksOf[suit] === (misere ? 0 : length),
    );
    const before = tricksOf.map((tricks) => roundTo(tricks, 5));
    /** Expected tricks in a suit once the given cards of this suit have been dropped. */
    const after = (...dropped: Card[]) => {
      const rest = CountService.calc_suit(suits[Card.suit(dropped[0])], dropped, !misere);
      return roundTo(misere ? rest.drop_mean : rest.take_mean, 5);
    };

    const savesAll = (weight: number) => weight > 0 && roundTo(weight, 3) >= roundTo(forcedTricks, 3);

    return pairs.map(([a, b]) => {
      const suitA = Card.suit(a);
      const suitB = Card.suit(b);
      const suit_maxed = isMaxed[suitA] || isMaxed[suitB];
      if (suitA !== suitB) {
        const weight = before[suitA] - after(a) + (before[suitB] - after(b));
        return new Drop({ cards: [a, b], weight, suit_maxed, misere_force: misere && savesAll(weight) });
      }
      const rest = after(a, b);
      // In a misère, dropping two cards of one suit is a waste if dropping only the higher one saves as many
      // tricks. It is then better to drop that one together with a card of another suit.
      const isWasted = misere && after(Math.max(a, b)) === rest;
      const weight = isWasted ? 0 : before[suitA] - rest;
      const isHigh = Math.min(Card.face(a), Card.face(b)) > 1;
      const misere_force = misere && (savesAll(weight) || (isHigh && weight > 0));
      return new Drop({ cards: [a, b], weight, suit_maxed, misere_force });
    });
  }

  /**
   * Reduces a list from `calc_drop` to the drops worth considering, at least one. They may cost only slightly
   * more tricks than the best drop: less than 0.75 more with `fixedGap`, otherwise less than 0.85 to 1,
   * depending on the second-best drop. A misère has rules of its own.
   */
  filter_drop(drops: readonly Drop[], misere: boolean, hand: readonly Card[], fixedGap: boolean): Drop[] {
    if (drops.length <= 1) return [...drops];
    const [best, second] = drops;
    if (misere) {
      const forced = drops.filter((drop) => drop.misere_force);
      if (forced.length === 1 && best.weight < 1) return forced;
    }
    const gap = fixedGap ? 0.75 : clamp(second.weight - best.weight + 0.05, 0.85, 1);
    const kept = drops.filter((drop) =>
      misere ? isGoodOnMisere(drop, best, hand) : this.#isGood(drop, best, gap, hand),
    );
    return kept.length > 0 ? kept : [best];
  }

  #isGood(drop: Drop, best: Drop, gap: number, hand: readonly Card[]): boolean {
    const { weight, cards } = drop;
    if (drop.suit_maxed || weight - best.weight >= gap) return false;
    const isSureTrick = weight > 1 && best.weight <= 1 && cards.every((card) => Card.face(card) > 0);
    return !isSureTrick && cards.every((card) => Card.suit(card) !== this.#trump && hasHoleAbove(card, hand));
  }
}

function isGoodOnMisere(drop: Drop, best: Drop, hand: readonly Card[]): boolean {
  const { weight, cards } = drop;
  if (drop.misere_force) return true;
  if (drop.suit_maxed || weight <= 0 || weight <= best.weight - 0.48) return false;
  return cards.every((card) => hasHoleBelow(card, hand));
}

/** Whether a higher card of the same suit is missing from the hand. */
const hasHoleAbove = (card: Card, hand: readonly Card[]) => hasHole(card + 1, Card.suit(card) * 10 + 7, hand);
/** Whether a lower card of the same suit is missing from the hand. */
const hasHoleBelow = (card: Card, hand: readonly Card[]) => hasHole(Card.suit(card) * 10, card - 1, hand);

function hasHole(from: Card, to: Card, hand: readonly Card[]): boolean {
  for (let card = from; card <= to; card++) if (!hand.includes(card)) return true;
  return false;
}
