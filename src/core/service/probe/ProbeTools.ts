import * as CountService from '../../generator/CountService';
import { Card } from '../../model/Card';
import { Player } from '../../model/Player';
import type { RoundSnapshot } from '../../model/RoundSnapshot';
import { Suit } from '../../model/Suit';
import { isDummy } from '../../utils/PlayerUtils';
import * as StateCardUtils from '../../utils/StateCardUtils';
import { getHand } from '../../utils/StatePlayerUtils';
import { isPairPlay, winner } from '../../utils/trickRules';

/**
 * Helps the rules of thumb to judge the current player's hand, the current trick and the cards that are out
 * of play.
 */
export class ProbeTools {
  readonly #state: RoundSnapshot;
  readonly #cards: readonly Card[];
  readonly #moveSuit: Suit | undefined;
  /** Cards out of play, indexed by suit and sorted from low to high. Those on the table are still in play. */
  readonly #out: readonly (readonly Card[])[];

  /** `cards` is the current player's hand, from low to high. */
  constructor(state: RoundSnapshot, cards: readonly Card[], moveSuit: Suit | undefined) {
    this.#state = state;
    this.#cards = cards;
    this.#moveSuit = moveSuit;
    const out = StateCardUtils.getOutCards(state).sort((a, b) => a - b);
    this.#out = Suit.ALL.map((suit) => Card.ofSuit(out, suit));
  }

  /** Whether the player can follow suit with a card that beats all cards on the table. */
  canTake(): boolean {
    const highest = this.#followers().at(-1);
    return highest !== undefined && this.#state.table_cards.length > 0 && this.wins(highest);
  }

  /** Whether the player can follow suit with a card that leaves the trick to another player. */
  canDrop(): boolean {
    return this.#state.table_cards.length > 0 && this.#followers().some((card) => !this.wins(card));
  }

  /** Whether the card beats all cards on the table. */
  wins(card: Card): boolean {
    const { table_cards, trump } = this.#state;
    return winner([...table_cards, card], trump) === table_cards.length;
  }

  /**
   * Whether the player holds the highest remaining card of a suit. Also true if no card of the suit remains.
   */
  hasHighestCardInSuit(suit: Suit): boolean {
    const highest = this.#left(suit).at(-1);
    return highest === undefined || this.#cards.includes(highest);
  }

  hasLowestCardInSuit(suit: Suit): boolean {
    const lowest = this.#left(suit).at(0);
    return lowest === undefined || this.#cards.includes(lowest);
  }

  /** Number of cards of a suit that no other player can hold. */
  numSuitOutCards(suit: Suit): number {
    const [opponent] = this.getNeighbours();
    const isKnownVoid = isPairPlay(this.#state) && this.isPlayerSuitOut(opponent, suit);
    return isKnownVoid ? 8 : 8 - this.#unseen(suit).length;
  }

  /** Chooses the card for following suit when tricks are to be avoided. The hand must have the suit. */
  getBestMoveCard(suit: Suit): Card {
    const { table_cards, talon, turn } = this.#state;
    const fromTop = Card.ofSuit(this.#cards, suit).reverse();
    const [highest] = fromTop;
    const hole = this.getProblemSuitHole(suit);
    const tableOfSuit = Card.ofSuit(table_cards, suit);

    let duck: Card | undefined;
    if (this.isFourPlayersAllPass()) {
      const talonCard = talon[turn];
      const isTalonHigher = (card: Card) => Card.suit(talonCard) !== suit || talonCard > card;
      duck = fromTop.find((card) => isTalonHigher(card) || tableOfSuit.some((other) => other > card));
    } else if (table_cards.length < 2 && tableOfSuit.length === 0) {
      return hole !== undefined && this.shouldCloseHoleInSuit(suit) ? highest : fromTop.at(-1)!;
    } else {
      duck = fromTop.find((card) => tableOfSuit.some((other) => other > card));
    }
    return duck ?? (table_cards.length === 2 ? highest : (hole ?? highest));
  }

  /**
   * Returns the lowest card of a suit that has a gap below it: the player also holds a lower card, and others
   * may hold one in between. If the player has 7 and 9, it is the 9.
   */
  getProblemSuitHole(suit: Suit): Card | undefined {
    const left = this.#left(suit);
    const isOwn = (card: Card) => this.#cards.includes(card);
    const lowest = left.findIndex(isOwn);
    if (lowest === -1) return undefined;
    const gap = left.findIndex((card, i) => i > lowest && !isOwn(card));
    return gap === -1 ? undefined : left.slice(gap).find(isOwn);
  }

  /**
   * Whether the player should play the card that `getProblemSuitHole` returns now. Later, the others may have
   * no higher cards left to take the trick with.
   */
  shouldCloseHoleInSuit(suit: Suit): boolean {
    const own = Card.ofSuit(this.#cards, suit);
    const out = this.#out[suit];
    const unseen = this.#unseen(suit);
    const hasLowest = this.hasLowestCardInSuit(suit);
    const [next, prev] = this.getNeighbours();
    const isNextVoid = this.isPlayerSuitOut(next, suit);

    if (out.length >= 4 && hasLowest && own.length === 2 && unseen.length > 1) return true;
    if (isNextVoid || this.isPlayerSuitOut(prev, suit)) {
      if (own.length === 2 && hasLowest && unseen.length === 1) return isNextVoid;
      if (!this.hasHighestCardInSuit(suit) && unseen.length > 2) return false;
    }
    const hole = this.getProblemSuitHole(suit);
    if (unseen.length <= 2 || hole === undefined) return false;

    const followers = unseen.slice(unseen.length - (2 - this.#state.table_cards.length));
    const before = CountService.calc_suit(own, out, true).drop_mean;
    const after = CountService.calc_suit(own, [...out, hole, ...followers], true).drop_mean;
    return before !== 0 && after <= before - 1;
  }

  /** Whether a player is known to have no card of a suit. */
  isPlayerSuitOut(player: Player, suit: Suit): boolean {
    return getHand(this.#state, player).isSuitOut(suit);
  }

  getHighestCardBySuit(suit: Suit): Card | undefined {
    return Card.ofSuit(this.#cards, suit).at(-1);
  }

  /** Whether the talon card can take the trick. In a game for four it plays for the player who sits out. */
  isFourPlayersAllPass(): boolean {
    return this.#state.is_allpass_talon_phase && this.#state.convention.numPlayers === 4;
  }

  /** Returns the next and the previous player. In a game for two, returns the opponent twice. */
  getNeighbours(): readonly [Player, Player] {
    const { current } = this.#state;
    const next = Player.after(current);
    const prev = Player.after(current, 2);
    if (isDummy(next, this.#state)) return [prev, prev];
    return isDummy(prev, this.#state) ? [next, next] : [next, prev];
  }

  #followers(): readonly Card[] {
    return this.#moveSuit === undefined ? [] : Card.ofSuit(this.#cards, this.#moveSuit);
  }

  /** Cards of a suit that are still in play, from low to high. */
  #left(suit: Suit): readonly Card[] {
    return Card.ofSuit(Card.CARDS, suit).filter((card) => !this.#out[suit].includes(card));
  }

  /** Cards of a suit that are still in play, but not in the player's hand. */
  #unseen(suit: Suit): readonly Card[] {
    return this.#left(suit).filter((card) => !this.#cards.includes(card));
  }
}
