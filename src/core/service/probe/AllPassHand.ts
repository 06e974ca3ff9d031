import { Card } from '../../model/Card';
import { Player, type Seats } from '../../model/Player';
import { Suit } from '../../model/Suit';
import { roundTo } from '../../utils/NumberUtils';
import { type Deal, SuitQualityModel } from './SuitQualityModel';

/** What the player to move may know of an all-pass deal. */
export interface AllPassPosition {
  /** The hand, ascending. */
  readonly cards: readonly Card[];
  /** The suits that each seat has shown it has none of. */
  readonly outSuit: Seats<readonly Suit[]>;
  /** Cards played in complete tricks by the seats 0 to 2, then the talon's as far as they are shown. */
  readonly movedCards: readonly (readonly Card[])[];
  readonly tableCards: readonly Card[];
  /** The suit to follow; none for who leads. */
  readonly moveSuit?: Suit;
  readonly numPlayers: number;
  /** The whole deal, for who may see it. */
  readonly cheatDeal?: Deal;
}

/** Below this a suit forces hardly any trick on the hand. */
export const CHEAP_SUIT = 0.2;

/** The hand of a player who wants no trick: what each of its suits and cards is expected to cost. */
export class AllPassHand {
  readonly #position: AllPassPosition;
  /** Cards that no other player can hold, by suit. */
  readonly #outCards: readonly (readonly Card[])[];
  /** The others' cards by suit, ascending. */
  readonly #otherPlayersCards: readonly (readonly Card[])[];

  /** In a game of four the talon's cards play for the one who sits out. */
  readonly isFourPlayerShowTalon: boolean;
  /** Complete tricks. */
  readonly turn: number;
  /** Ascending. */
  readonly cardsBySuit: readonly (readonly Card[])[];
  readonly suitQuality: SuitQualityModel;
  /** The tricks that each suit is expected to force on the hand. */
  readonly suitWeight: readonly number[];
  /** How much the weight of its suit falls when the card is played now. */
  readonly cardWeight: ReadonlyMap<Card, number>;

  constructor(position: AllPassPosition) {
    const { cards, movedCards, tableCards, numPlayers, cheatDeal } = position;
    const dummyPlayer = numPlayers === 2 ? findDummy(movedCards) : undefined;
    const live = Player.ALL.filter((player) => player !== dummyPlayer);
    this.#position = position;
    this.isFourPlayerShowTalon = numPlayers === 4 && movedCards[Player.TALON].length > 0;
    this.turn = Math.min(...live.map((player) => movedCards[player].length));

    const outCards = this.#calcOutCards(dummyPlayer);
    const known = [...outCards, ...tableCards, ...cards];
    const others = Card.CARDS.filter((card) => !known.includes(card));
    this.#outCards = Suit.ALL.map((suit) => Card.ofSuit(outCards, suit));
    this.#otherPlayersCards = Suit.ALL.map((suit) => Card.ofSuit(others, suit));
    this.cardsBySuit = Suit.ALL.map((suit) => Card.ofSuit(cards, suit));

    this.suitQuality = new SuitQualityModel({ cards, outCards, tableCards, cheatDeal, dummyPlayer });
    this.suitWeight = Suit.ALL.map((suit) => this.suitQuality.getWeight(suit));
    this.cardWeight = new Map(cards.map((card) => [card, this.#weightWithoutCard(card)]));
  }

  #calcOutCards(dummyPlayer: Player | undefined): Card[] {
    const { cards, outSuit, movedCards, numPlayers, cheatDeal } = this.#position;
    const out = movedCards.flat();
    // What one of two players lacks and the other does not hold lies in the empty seat or in the talon.
    if (numPlayers === 2) {
      const isVoidShown = (card: Card) => outSuit.some((suits) => suits.includes(Card.suit(card)));
      out.push(...Card.CARDS.filter((card) => isVoidShown(card) && !cards.includes(card)));
    }
    if (cheatDeal && !this.isFourPlayerShowTalon) out.push(...cheatDeal[Player.TALON]);
    if (cheatDeal && dummyPlayer !== undefined) out.push(...cheatDeal[dummyPlayer]);
    return [...new Set(out)];
  }

  /** The card goes in one trick with the highest ones that the others can still put on it. */
  #weightWithoutCard(card: Card): number {
    const { outSuit, tableCards } = this.#position;
    const suit = Card.suit(card);
    const own = this.cardsBySuit[suit];
    const out = this.#outCards[suit];
    const onTable = Card.ofSuit(tableCards, suit);
    const voids = outSuit.filter((suits) => suits.includes(suit)).length;
    const numFollowers = Math.max(0, 2 - voids - onTable.length);
    const followers = this.#otherPlayersCards[suit].toReversed().slice(0, numFollowers);
    const after = [...out, card, ...followers, ...onTable];
    const { suitQuality } = this;
    return roundTo(
      suitQuality.getSuitDropMean(own, out, true) -
        suitQuality.getSuitDropMean(without(own, card), after, true),
      4,
    );
  }

  weightOf(card: Card): number {
    return this.cardWeight.get(card) ?? 0;
  }

  /** The heaviest first; of weights less than a hundredth apart the order of the cards stands. */
  suitCardsByWeight(suit: Suit): Card[] {
    return this.cardsBySuit[suit].toSorted((a, b) => {
      const weightA = this.weightOf(a);
      const weightB = this.weightOf(b);
      return weightA === weightB ? b - a : Math.trunc(100 * weightB - 100 * weightA);
    });
  }

  /** A long suit that costs nothing as long as another player leads it. */
  detectEarlyOvertake(suit: Suit): boolean {
    return this.cardsBySuit[suit].length >= 5 && this.#weightWhenLed(suit) === 0;
  }

  /** A long suit that costs two tricks and more, while another one costs at most one. */
  detectDoubleOvertake(suit: Suit): boolean {
    const isLight = (other: Suit) =>
      other !== suit &&
      this.cardsBySuit[other].length > 0 &&
      this.suitWeight[other] > 0 &&
      this.suitWeight[other] <= 1;
    return this.cardsBySuit[suit].length >= 5 && this.#weightWhenLed(suit) >= 2 && Suit.ALL.some(isLight);
  }

  /** Whether another player's cards of a suit would rather be led to than lead. */
  detectOtherPlayersHoldback(suit: Suit): boolean {
    const { cards, cheatDeal } = this.#position;
    const others = cheatDeal
      ? Player.ALL.map((player) => cheatDeal[player])
          .filter((dealt) => !dealt.includes(cards[0]))
          .map((dealt) => Card.ofSuit(dealt, suit))
      : [this.#otherPlayersCards[suit]];
    const own = this.cardsBySuit[suit];
    return others.some(
      (held) =>
        (held.length === 2 || held.length === 3) &&
        this.suitQuality.getSuitDropMean(held, own, true) >
          this.suitQuality.getSuitDropMean(held, own, false),
    );
  }

  /** Whether a single high card would take a trick that it may never have to take. */
  detectSingletUnnecessary(card: Card): boolean {
    const suit = Card.suit(card);
    return this.#position.outSuit.some((suits) => suits.includes(suit)) || this.weightOf(card) >= 0.7;
  }

  /** Whether the card's suit has a problem that goes with the card. */
  isProblemPatch(card: Card): boolean {
    const own = this.cardsBySuit[Card.suit(card)];
    const out = this.#outCards[Card.suit(card)];
    const isWorthIt = own.length > 2 || (out.length <= 2 && this.weightOf(card) > 0);
    return (
      isWorthIt &&
      !this.suitQuality.isNoProblemCards(own, out) &&
      this.suitQuality.isNoProblemCards(without(own, card), [...out, card])
    );
  }

  /** Whether hardly a trick is left in the suit once the card is gone, so that the suit gives the lead away. */
  isCreatingGiveAwaySuit(card: Card): boolean {
    return this.suitWeight[Card.suit(card)] - this.weightOf(card) < CHEAP_SUIT;
  }

  /** The tricks that a suit forces on the hand when another player leads it. */
  #weightWhenLed(suit: Suit): number {
    return this.suitQuality.getSuitDropMean(this.cardsBySuit[suit], this.#outCards[suit], false);
  }
}

const without = (cards: readonly Card[], card: Card) => cards.filter((other) => other !== card);

/** The empty seat of two players shows as the one that plays no card. */
function findDummy(movedCards: readonly (readonly Card[])[]): Player | undefined {
  const [has1, has2] = [movedCards[1].length > 0, movedCards[2].length > 0];
  if (has1 === has2) return undefined;
  return has1 ? 2 : 1;
}
