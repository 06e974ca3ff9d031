/*
 * Proposes at most one card for a contract, by separate rules for the declarer and the defenders.
 * Each side splits again into leading and playing to a trick, and `#getThirdCard` picks the
 * cheapest winner for both. Where no rule fits, the result is an empty list, which leaves the
 * choice to more general rules.
 */
import { random } from '../../../platform/random';
import { Card } from '../../model/Card';
import { Suit } from '../../model/Suit';
import * as PlayerUtils from '../../utils/PlayerUtils';
import { type Candidate, ProbeProviderBase } from './ProbeProviderBase';

const ACE = 7;
const KING = 6;

/** Rules of thumb for contracts while the cards are closed, for the declarer and the defenders. */
export class ProbeProviderClosed extends ProbeProviderBase {
  calc(): Candidate[] {
    const candidate = this.current === this.state.player ? this.#calcPlayer() : this.#calcWhist();
    return candidate ? [candidate] : [];
  }

  #calcPlayer(): Candidate {
    const { state, moveSuit } = this;
    if (moveSuit === undefined)
      return state.trump === Suit.NO_TRUMP ? this.#leadNoTrump() : this.#leadTrump();
    // The declarer has a rule only for last place, where the trick can be judged with certainty.
    // In second place nothing is proposed.
    if (state.table_cards.length < 2) return undefined;

    const followers = this.ofSuit(moveSuit);
    if (followers.length > 0) {
      return this.cardToMove(this.#getThirdCard(followers), 113, 'TAKE_CHEAPLY', true);
    }
    const trumps = this.ofSuit(state.trump);
    if (trumps.length === 0) return undefined;
    return this.cardToMove(this.#getThirdCard(trumps), 114, 'TAKE_CHEAPLY', true);
  }

  #leadTrump(): Candidate {
    const { state, current } = this;
    const trumps = this.ofSuit(state.trump);
    const [top, second] = trumps.toReversed();
    // Ace and king are equals here, so either may be led. This needs at least three trumps, and a
    // draw of exactly 0.5 gives the king.
    if (trumps.length > 2 && isAce(top) && isKing(second)) {
      return this.cardToMove(random() > 0.5 ? top : second, 111, 'DRAW_TRUMPS');
    }
    // Trumps already played by the declarer count too, so a suit that began with five stays long
    // while it is being drawn.
    const played = Card.ofSuit(PlayerUtils.getMovedCards(current, state, false), state.trump);
    const isLong = trumps.length + played.length > 4;
    return isLong && isAce(top) ? this.cardToMove(top, 112, 'DRAW_TRUMPS') : undefined;
  }

  #leadNoTrump(): Candidate {
    const suit = Suit.ALL.find((candidate) => this.tools.hasHighestCardInSuit(candidate));
    const card = suit === undefined ? undefined : this.tools.getHighestCardBySuit(suit);
    return this.cardToMove(card, 115, 'TOP_CARD', true);
  }

  #calcWhist(): Candidate {
    const { state, moveSuit } = this;
    if (moveSuit !== undefined) {
      const followers = this.ofSuit(moveSuit);
      if (followers.length === 0) return undefined;
      return this.cardToMove(this.#getThirdCard(followers), 113, 'TAKE_CHEAPLY');
    }

    const suits = Suit.ALL.map((suit) => this.ofSuit(suit));
    // The second parameter is the array index. It can be compared with `trump` because `suits` was
    // mapped from `Suit.ALL`, where a suit's number is its position. `findLast` prefers the later
    // suit: with ♣8 and ♥8 both single, ♥8 is led.
    const single = suits.findLast((cards, suit) => cards.length === 1 && suit !== state.trump);
    if (single) {
      return this.cardToMove(single[0], 116, 'SINGLETON');
    }
    const covered = suits.findLast((cards) => isAce(cards.at(-1)) && isKing(cards.at(-2)));
    return this.cardToMove(covered?.at(-1), 117, 'COVERED_ACE');
  }

  /** Returns the lowest of these cards that would win the trick or, if there is none, the lowest of all. */
  #getThirdCard(cards: readonly Card[]): Card {
    // This relies on `cards` running from low to high: after ♦9 and ♦10, ♦7JQA gives ♦J. The list
    // must not be empty.
    return cards.find((card) => this.tools.wins(card)) ?? cards[0];
  }
}

const isAce = (card: Card | undefined) => card !== undefined && Card.face(card) === ACE;
const isKing = (card: Card | undefined) => card !== undefined && Card.face(card) === KING;
