import * as CountService from '../../generator/CountService';
import * as SimpleAB from '../../generator/SimpleAB';
import { Card } from '../../model/Card';
import { Player } from '../../model/Player';
import { Suit } from '../../model/Suit';
import { toReadable } from '../../utils/toReadable';
import type { SuitQuality } from './SuitQuality';

/** The cards dealt to seats 0, 1 and 2, and at index 3 the talon. */
export type Deal = readonly (readonly Card[])[];

interface SuitQualityInput {
  /** The hand to judge, from low to high. */
  readonly cards: readonly Card[];
  /** Cards that nobody holds any more. */
  readonly outCards: readonly Card[];
  readonly tableCards: readonly Card[];
  /** All hands and the talon. Only given to bots that are allowed to cheat. */
  readonly cheatDeal?: Deal;
  /** The seat of the dummy in a game for two. */
  readonly dummyPlayer?: Player;
}

interface SuitInfo {
  readonly suit: Suit;
  readonly length: number;
  /** Expected number of tricks that the hand has to take in this suit if the hand itself leads it. */
  readonly weight: number;
  readonly isOut: boolean;
  readonly isGood: boolean;
  readonly isNoProblem: boolean;
}

/** Judges how good the suits of a hand are for avoiding tricks. */
export class SuitQualityModel {
  readonly #input: SuitQualityInput;
  readonly #suits: readonly SuitInfo[];
  readonly suitByQuality: readonly SuitQuality[];

  constructor(input: SuitQualityInput) {
    this.#input = input;
    this.#suits = Suit.ALL.map((suit) => this.#inspect(suit));
    this.suitByQuality = this.#suits.map((info) => this.#calcQuality(info));
  }

  get goodAll(): Suit[] {
    return this.#list(({ isGood }) => isGood);
  }

  get noProblemAll(): Suit[] {
    return this.#list(({ isNoProblem }) => isNoProblem);
  }

  get problemAll(): Suit[] {
    return this.#list(({ isNoProblem }) => !isNoProblem);
  }

  /** The bad suits, beginning with the one that costs the most tricks. */
  get badAll(): Suit[] {
    const suits = this.#suits;
    return this.#list(({ isGood }) => !isGood).sort(
      (a, b) => suits[b].weight - suits[a].weight || suits[b].length - suits[a].length,
    );
  }

  /** Lists suits in their usual order. Those that the hand or everybody else has run out of are left out. */
  #list(test: (info: SuitInfo) => boolean): Suit[] {
    return this.#suits.filter((info) => !info.isOut && test(info)).map(({ suit }) => suit);
  }

  getWeight(suit: Suit): number {
    return this.#suits[suit].weight;
  }

  /** Whether these cards of one suit cost the same number of tricks, whoever leads the suit. */
  isNoProblemCards(cards: readonly Card[], excluded: readonly Card[]): boolean {
    return this.getSuitDropMean(cards, excluded, true) === this.getSuitDropMean(cards, excluded, false);
  }

  /**
   * Returns how many tricks a hand has to take with these cards of one suit. This is an average, unless the
   * bot can see all hands.
   */
  getSuitDropMean(cards: readonly Card[], excluded: readonly Card[], first: boolean): number {
    const { cheatDeal } = this.#input;
    if (!cheatDeal) return CountService.calc_suit(cards, excluded, first).drop_mean;
    return cards.length === 0 ? 0 : this.#solveSuitCheat(cards, cheatDeal, first).tricks;
  }

  /**
   * For a bot that can see all hands: returns the best of these cards of one suit to lead. Returns
   * `undefined` if nobody else has the suit.
   */
  getCheatCard(cards: readonly Card[], deal: Deal): Card | undefined {
    const face = this.#solveSuitCheat(cards, deal, true).firstMoveCard;
    return face === undefined ? undefined : Card.suit(cards[0]) * 10 + face;
  }

  #solveSuitCheat(cards: readonly Card[], deal: Deal, first: boolean): SimpleAB.SuitPlay {
    const suit = Card.suit(cards[0]);
    if (cards.some((card) => Card.suit(card) !== suit)) {
      throw new Error(`suit mismatch: ${toReadable(cards)}`);
    }
    const { outCards, tableCards, dummyPlayer } = this.#input;
    const holder = [0, 1].find((player) => deal[player].includes(cards[0])) ?? 2;
    const left = (player: Player) =>
      player === dummyPlayer
        ? []
        : Card.ofSuit(deal[player], suit)
            .filter((card) => !outCards.includes(card) && !tableCards.includes(card))
            .map(Card.face)
            .sort((a, b) => a - b);
    const next = left(Player.after(holder));
    const prev = left(Player.after(holder, 2));
    return SimpleAB.calc(cards.map(Card.face), next, prev, first, false);
  }

  #inspect(suit: Suit): SuitInfo {
    const { outCards, tableCards } = this.#input;
    const cards = Card.ofSuit(this.#input.cards, suit);
    const onTable = Card.ofSuit(tableCards, suit);
    const excluded = [...Card.ofSuit(outCards, suit), ...onTable];
    const lowest = Card.ofSuit(Card.CARDS, suit).find((card) => !excluded.includes(card));
    return {
      suit,
      length: cards.length,
      weight: this.getSuitDropMean(cards, excluded, true),
      isOut: cards.length === 0 || (cards.length + excluded.length === 8 && onTable.length === 0),
      isGood: lowest === undefined || cards.includes(lowest),
      isNoProblem: this.isNoProblemCards(cards, excluded),
    };
  }

  #calcQuality({ suit, length, isOut, isGood, isNoProblem }: SuitInfo): SuitQuality {
    if (isOut) return { type: 'Out' };
    if (length === 1)
      return { type: 'Singlet', small: Card.face(Card.ofSuit(this.#input.cards, suit)[0]) <= 2 };
    if (isGood) return { type: isNoProblem ? 'GoodNoProblem' : 'GoodProblem' };
    return { type: isNoProblem ? 'BadNoProblem' : 'BadProblem' };
  }
}
