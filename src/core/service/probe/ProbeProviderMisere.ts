import * as CountService from '../../generator/CountService';
import { Card } from '../../model/Card';
import { Suit } from '../../model/Suit';
import { DropService } from '../DropService';
import { type Candidate, ProbeProviderBase } from './ProbeProviderBase';

/** The declarer's first trick of a misère. Of the rest nothing can be said without looking at the cards. */
export class ProbeProviderMisere extends ProbeProviderBase {
  calc(): Candidate[] {
    if (this.current !== this.state.player) return [];
    const first = this.state.turn === 0 ? this.#getMisereFirstMovePlayer() : undefined;
    return first ? [first] : this.#getMisereComplexCheckPlayer();
  }

  #getMisereFirstMovePlayer(): Candidate {
    const { moveSuit } = this;
    if (moveSuit === undefined) return this.#lead();
    if (this.ofSuit(moveSuit).length > 0) return undefined;
    return this.cardToMove(this.#worstCard(), 21, 'drop', true);
  }

  /** All that the declarer may follow with. */
  #getMisereComplexCheckPlayer(): Candidate[] {
    if (this.moveSuit === undefined) return [];
    return this.ofSuit(this.moveSuit).map((card) => this.cardToMove(card, 31, 'all move suits'));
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
        return this.cardToMove(hole, 12, 'look for 9 or higher to close the hole', true);
      }
      const eight = single(1);
      if (eight !== undefined) {
        return this.cardToMove(eight, 13, "9 or higher not found, try 8 if it's a hole", true);
      }
    }

    const held = suits
      .filter((cards) => cards.length > 0)
      .map((cards) => {
        const excluded = Card.ofSuit(dropped, Card.suit(cards[0]));
        return { cards, tricks: CountService.calc_suit(cards, excluded, true).drop_mean };
      });
    const clean = held.find(({ tricks }) => tricks === 0);
    if (clean) return this.cardToMove(clean.cards[0], 10, 'clean move', true);

    const [unclean] = held
      .filter(({ cards, tricks }) => tricks < cards.length)
      .sort((a, b) => a.tricks - b.tricks);
    if (unclean) {
      const [lowest, second = lowest] = unclean.cards;
      return this.cardToMove(second, 11, 'unclean move', true);
    }
    return this.cardToMove(this.#worstCard(), 12, 'close hole', true);
  }

  /** The drops that the declarer had to think of. */
  #countDrops(cards: readonly Card[]): number {
    const drops = dropService.calc_drop(cards, true);
    return dropService.filter_drop(drops, true, cards, false).length;
  }

  /** Of the two cards that he would rather lay away the one that saves more alone. */
  #worstCard(): Card {
    const fromTop = this.cards_player.toReversed();
    const [{ cards }] = dropService.calc_drop(fromTop, true);
    const tricksWithout = (card: Card) => {
      const suit = Card.ofSuit(fromTop, Card.suit(card));
      const whole = CountService.calc_suit(suit, [], false).drop_mean;
      return CountService.calc_suit(suit, [card], false).drop_mean - whole;
    };
    return cards.toSorted((a, b) => tricksWithout(a) - tricksWithout(b) || Card.face(b) - Card.face(a))[0];
  }
}

const dropService = new DropService(Suit.NO_TRUMP, [], true);
