/*
 * Picks a plausible card from the hand and the suit to follow, with no look at how the trick will
 * end. Misère and all-pass deals just get the first legal card. In a contract, the hand follows
 * suit, then trumps, then discards low, and a lead depends on whether the declarer plays next.
 */
import { Card } from '../../model/Card';
import { Player } from '../../model/Player';
import { Suit } from '../../model/Suit';
import { type Candidate, ProbeProviderBase } from './ProbeProviderBase';

/** General rules of thumb. They are also used if more specific ones propose nothing. */
export class ProbeProviderBasic extends ProbeProviderBase {
  calc(): Candidate[] {
    const candidates = this.#getBasicMove();
    // A proposal that turned out illegal is `undefined`, so the length of the list says nothing.
    // The first legal card steps in only if every entry is empty.
    if (candidates.some(Boolean)) return candidates;
    return [this.cardToMove(this.state.availableMoves.at(0), 999, 'ANY_CARD')];
  }

  #getBasicMove(): Candidate[] {
    const { state, moveSuit } = this;
    const { trump } = state;
    if (state.is_misere || state.is_allpass) {
      return [this.cardToMove(state.availableMoves.at(0), 5, 'ANY_CARD')];
    }

    if (moveSuit !== undefined) {
      const followers = this.ofSuit(moveSuit);
      if (followers.length > 0) {
        // Only the declarer follows high, and only in trumps with a gap: ♠KQ98 after ♠10 gives ♠K.
        // All others follow with their lowest card.
        const isTrumpHole =
          this.current === state.player &&
          moveSuit === trump &&
          this.tools.getProblemSuitHole(moveSuit) !== undefined;
        return [
          isTrumpHole
            ? this.cardToMove(followers.at(-1), 1, 'FOLLOW_HIGH')
            : this.cardToMove(followers[0], 1, 'FOLLOW_LOW'),
        ];
      }
      const trumps = this.ofSuit(trump);
      if (trumps.length > 0) return [this.cardToMove(trumps[0], 5, 'LOWEST_TRUMP')];
      return this.#getLowestCards().map((card) => this.cardToMove(card, 2, 'DISCARD_LOW'));
    }

    if (Player.after(this.current) === state.player) {
      return this.#getLowestCards().map((card) => this.cardToMove(card, 3, 'LEAD_LOW'));
    }
    return this.#getHighestCards().map((card) => this.cardToMove(card, 4, 'LEAD_HIGH'));
  }

  /** Returns the lowest card of each suit in the hand. */
  #getLowestCards(): Card[] {
    return Suit.ALL.flatMap((suit) => this.ofSuit(suit).slice(0, 1));
  }

  /**
   * Returns the highest card of each suit except trumps. Short suits with a gap come first (see
   * `getProblemSuitHole`), aces last.
   */
  #getHighestCards(): Card[] {
    // The ace is tested first, so it comes last even in a suit with a gap. Otherwise a gap scores
    // 8 minus the length: 7 for a single card, 5 for three cards. Suits without a gap score -1.
    const score = (card: Card) => {
      const suit = Card.suit(card);
      if (Card.face(card) === 7) return -10;
      const hasHole = this.tools.getProblemSuitHole(suit) !== undefined;
      return hasHole ? 8 - this.ofSuit(suit).length : -1;
    };
    return Suit.ALL.filter((suit) => suit !== this.state.trump)
      .flatMap((suit) => this.ofSuit(suit).slice(-1))
      .sort((a, b) => score(b) - score(a));
  }
}
