import * as CountService from '../../generator/CountService';
import { Card } from '../../model/Card';
import { Suit } from '../../model/Suit';
import * as StateCardUtils from '../../utils/StateCardUtils';
import { DropService } from '../DropService';
import { type Candidate, ProbeProviderBase } from './ProbeProviderBase';

/**
 * Rules of thumb for the declarer of a misère: for leading the first trick, and for all tricks that others
 * lead. There are none for the defenders: what they should play depends on all three hands.
 */
export class ProbeProviderMisere extends ProbeProviderBase {
  calc(): Candidate[] {
    const { current, state, moveSuit } = this;
    if (current !== state.player) return [];
    const isFirstTrick = state.turn === 0;
    if (moveSuit === undefined) return isFirstTrick ? [this.#lead()] : [];
    const followers = this.ofSuit(moveSuit);
    if (followers.length > 0) return this.#follow(followers);
    // With open cards, the solver finds better discards than this rule. The rule must not be explicit then,
    // because the solver isn't asked after an explicit rule.
    return [this.cardToMove(this.#worstCard(), 21, 'DROP_WORST', isFirstTrick && !state.is_cards_open)];
  }

  /** Lists the cards that follow suit. Those that don't win the trick come first, from high to low. */
  #follow(followers: readonly Card[]): Candidate[] {
    const ducking = followers.filter((card) => !this.tools.wins(card)).reverse();
    const taking = followers.filter((card) => this.tools.wins(card));
    const isLast = this.state.table_cards.length === 2;
    return [...ducking, ...(isLast ? taking.reverse() : taking)].map((card) =>
      this.cardToMove(card, 31, 'ANY_CARD'),
    );
  }

  #lead(): Candidate {
    const { cards_player, state } = this;
    const dropped = state.drop?.cards ?? [];
    const suits = Suit.ALL.map((suit) => this.ofSuit(suit));

    if (this.#countDrops([...cards_player, ...dropped]) <= 2) {
      const single = (face: number) =>
        suits.find(([card, ...rest]) => rest.length === 0 && Card.face(card) >= face)?.[0];
      const hole = single(2);
      if (hole !== undefined) {
        return this.cardToMove(hole, 12, 'CLOSE_HOLE');
      }
      const eight = single(1);
      if (eight !== undefined) {
        return this.cardToMove(eight, 13, 'CLOSE_HOLE');
      }
    }

    const held = suits
      .filter((cards) => cards.length > 0)
      .map((cards) => {
        const excluded = Card.ofSuit(dropped, Card.suit(cards[0]));
        return { cards, tricks: CountService.calc_suit(cards, excluded, true).drop_mean };
      });
    const clean = held.find(({ tricks }) => tricks === 0);
    if (clean) return this.cardToMove(clean.cards[0], 10, 'CLEAN_SUIT');

    const [unclean] = held
      .filter(({ cards, tricks }) => tricks < cards.length)
      .sort((a, b) => a.tricks - b.tricks);
    if (unclean) {
      const [lowest, second = lowest] = unclean.cards;
      return this.cardToMove(second, 11, 'BEST_SUIT');
    }
    return this.cardToMove(this.#worstCard(), 12, 'CLOSE_HOLE');
  }

  /**
   * Counts the drops that were worth considering when the declarer held all twelve `cards`: the present hand
   * and the two that were dropped.
   */
  #countDrops(cards: readonly Card[]): number {
    const drops = dropService.calc_drop(cards, true);
    return dropService.filter_drop(drops, true, cards, false).length;
  }

  /** Returns the card that saves the most expected tricks if it is discarded. */
  #worstCard(): Card {
    const out = [...StateCardUtils.getOutCards(this.state), ...(this.state.drop?.cards ?? [])];
    const saved = (card: Card) => {
      const suit = this.ofSuit(Card.suit(card));
      const tricks = (excluded: readonly Card[]) => CountService.calc_suit(suit, excluded, false).drop_mean;
      const gone = Card.ofSuit(out, Card.suit(card));
      return tricks(gone) - tricks([...gone, card]);
    };
    return this.cards_player.toSorted((a, b) => saved(b) - saved(a) || Card.face(b) - Card.face(a))[0];
  }
}

const dropService = new DropService(Suit.NO_TRUMP, [], true);
