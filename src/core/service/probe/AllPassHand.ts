import { Card } from '../../model/Card';
import { Player, type Seats } from '../../model/Player';
import { Suit } from '../../model/Suit';
import { roundTo } from '../../utils/NumberUtils';
import { type Deal, SuitQualityModel } from './SuitQualityModel';

/** What the current player may know about an all-pass deal. */
export interface AllPassPosition {
  /** The player's hand, from low to high. */
  readonly cards: readonly Card[];
  /** The suits that each seat is known to have run out of. */
  readonly outSuit: Seats<readonly Suit[]>;
  /** Cards played in complete tricks, indexed by seat. At index 3 are the talon cards shown so far. */
  readonly movedCards: readonly (readonly Card[])[];
  readonly tableCards: readonly Card[];
  /** The suit to follow, or `undefined` if the player may lead any suit. */
  readonly moveSuit?: Suit;
  readonly numPlayers: number;
  /** All hands and the talon. Only given to bots that are allowed to cheat. */
  readonly cheatDeal?: Deal;
}

/** A suit is cheap if the hand expects to take fewer tricks in it than this. */
export const CHEAP_SUIT = 0.2;

/** The hand of a player who avoids tricks, with the expected tricks of each suit and card. */
export class AllPassHand {
  readonly #position: AllPassPosition;
  /** Cards that are known to be out of play, indexed by suit. */
  readonly #outCards: readonly (readonly Card[])[];
  /** Cards that the other players may hold, indexed by suit and sorted from low to high. */
  readonly #otherPlayersCards: readonly (readonly Card[])[];

  /** Whether this is a game for four with an open talon, in which the talon cards can take tricks. */
  readonly isFourPlayerShowTalon: boolean;
  /** Number of complete tricks. */
  readonly turn: number;
  /** The hand, indexed by suit and sorted from low to high. */
  readonly cardsBySuit: readonly (readonly Card[])[];
  readonly suitQuality: SuitQualityModel;
  /** Expected number of tricks that the hand has to take in each suit if it leads the suit itself. */
  readonly suitWeight: readonly number[];
  /** For each card: how many expected tricks in its suit the hand saves by playing it now. */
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
    // In a game for two, if the opponent has run out of a suit, all cards of it that the player doesn't hold
    // are out of play: the dummy has them, or they are in the talon.
    if (numPlayers === 2) {
      const isVoidShown = (card: Card) => outSuit.some((suits) => suits.includes(Card.suit(card)));
      out.push(...Card.CARDS.filter((card) => isVoidShown(card) && !cards.includes(card)));
    }
    if (cheatDeal && !this.isFourPlayerShowTalon) out.push(...cheatDeal[Player.TALON]);
    if (cheatDeal && dummyPlayer !== undefined) out.push(...cheatDeal[dummyPlayer]);
    return [...new Set(out)];
  }

  /**
   * How many expected tricks the card saves if it is played now. Assumes that the players after this one play
   * their highest cards of the suit.
   */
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

  /**
   * Returns the cards of a suit, beginning with the one that saves the most expected tricks if it is played
   * now (see `cardWeight`). If two cards save the same, the higher one comes first. If they differ by less
   * than 0.01, the lower one does.
   */
  suitCardsByWeight(suit: Suit): Card[] {
    return this.cardsBySuit[suit].toSorted((a, b) => {
      const weightA = this.weightOf(a);
      const weightB = this.weightOf(b);
      return weightA === weightB ? b - a : Math.trunc(100 * weightB - 100 * weightA);
    });
  }

  /** Whether this is a long suit that costs no trick as long as others lead it. */
  detectEarlyOvertake(suit: Suit): boolean {
    return this.cardsBySuit[suit].length >= 5 && this.#weightWhenLed(suit) === 0;
  }

  /**
   * Whether this is a long suit that costs at least two tricks, while another suit costs more than none but
   * at most one.
   */
  detectDoubleOvertake(suit: Suit): boolean {
    const isLight = (other: Suit) =>
      other !== suit &&
      this.cardsBySuit[other].length > 0 &&
      this.suitWeight[other] > 0 &&
      this.suitWeight[other] <= 1;
    return this.cardsBySuit[suit].length >= 5 && this.#weightWhenLed(suit) >= 2 && Suit.ALL.some(isLight);
  }

  /** Whether another player probably avoids leading this suit, because that would cost them more tricks. */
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

  /**
   * Whether the player should keep their only card of a suit for now: leading it would probably take a trick
   * that may still be avoided.
   */
  detectSingletUnnecessary(card: Card): boolean {
    const suit = Card.suit(card);
    return this.#position.outSuit.some((suits) => suits.includes(suit)) || this.weightOf(card) >= 0.7;
  }

  /**
   * Whether playing this card solves the problem of its suit. A suit is a problem if the number of tricks
   * that it costs depends on who leads it.
   */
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

  /**
   * Whether the rest of the suit is cheap (see `CHEAP_SUIT`) once this card has been played. The player can
   * then lead this suit to leave a trick to somebody else.
   */
  isCreatingGiveAwaySuit(card: Card): boolean {
    return this.suitWeight[Card.suit(card)] - this.weightOf(card) < CHEAP_SUIT;
  }

  /** Expected number of tricks that the hand has to take in a suit if another player leads it. */
  #weightWhenLed(suit: Suit): number {
    return this.suitQuality.getSuitDropMean(this.cardsBySuit[suit], this.#outCards[suit], false);
  }
}

const without = (cards: readonly Card[], card: Card) => cards.filter((other) => other !== card);

/**
 * In a game for two, the dummy is the one of seats 1 and 2 that hasn't played any card. Returns `undefined`
 * until the first trick is complete.
 */
function findDummy(movedCards: readonly (readonly Card[])[]): Player | undefined {
  const [has1, has2] = [movedCards[1].length > 0, movedCards[2].length > 0];
  if (has1 === has2) return undefined;
  return has1 ? 2 : 1;
}
