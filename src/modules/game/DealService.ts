import * as CountService from '../../core/generator/CountService';
import { Card } from '../../core/model/Card';
import { Suit } from '../../core/model/Suit';
import * as TradeTools from '../../core/service/trade/TradeTools';
import { random } from '../../platform/random';
import type { DealSpecials } from './DealSpecialsTools';

/** The hands of the seats 0, 1 and 2, then the talon. */
export type Deal = readonly [Card[], Card[], Card[], Card[]];

type Hands = readonly [Card[], Card[], Card[]];

const HAND_SIZE = 10;
const OBLIQUE_SUIT_LENGTH = 5;
const EQUALIZED_SUIT_LENGTH = 2;

/** Maximum number of attempts to deal hands that are weak enough. */
const MAX_QUALITY_TRIES = 100;
/** For deals without strong hands: the number of tricks that all three hands together expect in one suit. */
const QUALITY_GROUP = 1;

const pickIndex = (count: number): number => Math.floor(random() * count);

/** Shuffles the items in place. Every order is equally likely. */
export function shuffle<T>(items: T[]): T[] {
  for (let i = items.length - 1; i > 0; i--) {
    const j = pickIndex(i + 1);
    [items[i], items[j]] = [items[j], items[i]];
  }
  return items;
}

/** Deals the cards for a single deal. Create a new instance for each deal. */
export class DealService {
  /** The shuffled cards that haven't been dealt yet. */
  #cards = shuffle([...Card.CARDS]);
  readonly #suits = shuffle([...Suit.ALL]);

  deal({ deal, talon: talonType }: DealSpecials): Deal {
    const talon = this.#takeTalon(talonType);
    return [...this.#dealHands(deal), talon];
  }

  #takeTalon(type: number): Card[] {
    const [suit] = this.#suits;
    switch (type) {
      case 1:
        return this.#take(this.#cards.filter((card) => Card.face(card) === 7).slice(0, 2));
      case 2:
        return this.#take(this.#cards.filter((card) => Card.face(card) === 0).slice(0, 2));
      case 3:
        return this.#take([suit * 10 + 6, suit * 10 + 5]);
      default:
        return this.#take(this.#cards.slice(-2));
    }
  }

  #dealHands(type: number): Hands {
    switch (type) {
      case 1:
        return this.#dealOblique();
      case 2:
        return this.#dealSkewed();
      case 3:
        return this.#dealEqualized();
      case 4:
        return this.#dealQuality(5);
      case 5:
        return this.#dealQuality(2.5);
      default:
        return this.#fillRemaining([[], [], []]);
    }
  }

  /** Gives each player a different long suit. */
  #dealOblique(): Hands {
    const [a, b, c] = this.#suits;
    return this.#fillRemaining([
      this.#takeNext(OBLIQUE_SUIT_LENGTH, a),
      this.#takeNext(OBLIQUE_SUIT_LENGTH, b),
      this.#takeNext(OBLIQUE_SUIT_LENGTH, c),
    ]);
  }

  /** Divides each of three suits between only two players, as long as these have room in their hands. */
  #dealSkewed(): Hands {
    const hands: Hands = [[], [], []];
    const holders = [
      [0, 1],
      [0, 2],
      [1, 2],
      [0, 1, 2],
    ];
    for (const [i, suit] of this.#suits.entries()) {
      for (let left = Card.ofSuit(this.#cards, suit).length; left > 0; left--) {
        const hand = hands[holders[i][pickIndex(holders[i].length)]];
        if (hand.length < HAND_SIZE) hand.push(...this.#takeNext(1, suit));
      }
    }
    return this.#fillRemaining(hands);
  }

  /** Gives everybody at least two cards of every suit. */
  #dealEqualized(): Hands {
    const hands: Hands = [[], [], []];
    for (const suit of this.#suits) {
      for (const hand of hands) hand.push(...this.#takeNext(EQUALIZED_SUIT_LENGTH, suit));
    }
    return this.#fillRemaining(hands);
  }

  /**
   * Deals hands that are each expected to take at most `limit` tricks. If no attempt succeeds, keeps the last
   * one.
   */
  #dealQuality(limit: number): Hands {
    const layouts = CountService.dealWeightMap().get(QUALITY_GROUP)!;
    const cards = this.#cards;
    for (let tries = 1; ; tries++) {
      this.#cards = [...cards];
      const hands: Hands = [[], [], []];
      for (const suit of this.#suits) {
        const layout = layouts[pickIndex(layouts.length)];
        for (const [i, hand] of hands.entries()) {
          const held = layout[i].map((face) => suit * 10 + face).filter((card) => this.#cards.includes(card));
          hand.push(...this.#take(held.slice(0, HAND_SIZE - hand.length)));
        }
      }
      this.#fillRemaining(hands);
      const isWeak = hands.every((hand) => TradeTools.calcHandWeight(hand, true).take_mean <= limit);
      if (isWeak || tries === MAX_QUALITY_TRIES) return hands;
    }
  }

  #fillRemaining(hands: Hands): Hands {
    for (const hand of hands) hand.push(...this.#takeNext(HAND_SIZE - hand.length));
    return hands;
  }

  /** Deals the next cards. With `suit`, takes only cards of that suit. */
  #takeNext(count: number, suit?: Suit): Card[] {
    const cards = suit === undefined ? this.#cards : Card.ofSuit(this.#cards, suit);
    return this.#take(cards.slice(0, count));
  }

  #take(cards: Card[]): Card[] {
    this.#cards = this.#cards.filter((card) => !cards.includes(card));
    return cards;
  }
}
