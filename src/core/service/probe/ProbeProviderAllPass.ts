import { Card } from '../../model/Card';
import { Suit } from '../../model/Suit';
import * as StateCardUtils from '../../utils/StateCardUtils';
import { type Candidate, ProbeProviderBase } from './ProbeProviderBase';
import { SuitQuality } from './SuitQuality';
import { SuitQualityModel } from './SuitQualityModel';

/** Pairs of faces held as the only two cards of a suit: the first are the most urgent to discard from. */
const DOUBLETONS = (
  '76 75 74 71 70 60 65 50 51 ' + // A-K A-Q A-J A-8 A-7 K-7 K-Q Q-7 Q-8
  '73 63 53 54 43 62 52 61 51 ' + // A-10 K-10 Q-10 Q-J J-10 K-9 Q-9 K-8 Q-8
  '41 40 42 32 30'
) // J-8 J-7 J-9 10-9 10-7
  .split(' ')
  .map((pair) => [...pair].map(Number));

const NINE = 2;
const TEN = 3;

/** All-pass play by simple rules on the suits of the hand. */
export class ProbeProviderAllPass extends ProbeProviderBase {
  readonly #quality = new SuitQualityModel({
    cards: this.cards_player,
    outCards: StateCardUtils.getOutCards(this.state),
    tableCards: this.state.table_cards,
  });

  calc(): Candidate[] {
    const explicit = this.getExplicitMove();
    if (explicit) return [explicit];
    const { moveSuit } = this;
    if (moveSuit === undefined) return this.newMove();
    return this.#ofSuit(moveSuit).length > 0 ? [this.replyMove(moveSuit)] : this.dropMove(moveSuit);
  }

  getExplicitMove(): Candidate {
    const { tools, state, moveSuit, cards_player } = this;
    const propose = (card: Card | undefined, reason: number, comment: string) =>
      this.cardToMove(card, reason, comment, true);

    if (cards_player.length === 1) return propose(cards_player[0], 10, 'single card at hand - use it');
    if (moveSuit === undefined) return undefined;

    const followers = this.#ofSuit(moveSuit);
    const numTableCards = state.table_cards.length;
    if (followers.length === 0) {
      if (!state.is_allpass_talon_phase) return undefined;
      return propose(this.#highestOfWorstSuit(), 14, 'drop highest card of worst suit');
    }
    if (followers.length === 1) return propose(followers[0], 11, 'single card at move suit - use it');
    if (numTableCards > 0 && !tools.canTake()) {
      return propose(followers.at(-1), 12, 'can`t take - drop highest card in suit');
    }
    if (numTableCards === 2 && !tools.canDrop() && !tools.isFourPlayersAllPass()) {
      return propose(followers.at(-1), 13, 'can`t drop - take with highest card in suit');
    }
    if (state.turn === 8 && tools.canDrop()) {
      return propose(followers[0], 15, 'always drop on prev to last move');
    }
    return undefined;
  }

  /** For a hand that follows suit. */
  replyMove(suit: Suit): Candidate {
    const { tools } = this;
    const best = tools.getBestMoveCard(suit);
    if (tools.isFourPlayersAllPass()) {
      return this.cardToMove(best, 101, 'force talon player to take tricks in 4 player game');
    }
    if (this.#quality.goodAll.includes(suit)) {
      return this.cardToMove(best, 110, 'drop if no holes and suit is good');
    }
    if (tools.shouldCloseHoleInSuit(suit)) {
      return this.cardToMove(tools.getProblemSuitHole(suit) ?? best, 111, 'close holes if applicable');
    }
    return this.cardToMove(best, 112, 'drop if no holes');
  }

  /** For a hand without the suit to follow. */
  dropMove(moveSuit: Suit): Candidate[] {
    const suits = Suit.ALL.filter((suit) => suit !== moveSuit && this.tools.numSuitOutCards(suit) < 8).map(
      (suit) => this.#ofSuit(suit),
    );

    const single = suits.filter((cards) => cards.length === 1 && Card.face(cards[0]) >= NINE);
    if (single.length > 0) {
      return single.map(([card]) => this.cardToMove(card, 20, 'Blank card with face 9 and higher'));
    }

    const pairs = suits
      .filter((cards) => cards.length === 2)
      .flatMap(([low, high]) =>
        DOUBLETONS.map(([a, b], position) => ({
          high,
          position,
          isHeld: a === Card.face(high) && b === Card.face(low),
        })),
      )
      .filter(({ isHeld }) => isHeld)
      .sort((a, b) => a.position - b.position);
    if (pairs.length > 0) {
      return pairs
        .filter(({ position }, i) => i === 0 || position - pairs[i - 1].position <= 2)
        .map(({ high }) => this.cardToMove(high, 21, 'Double card drop by table'));
    }
    return [this.cardToMove(this.#highestOfWorstSuit(), 666, 'highest card of worst suit')];
  }

  /** For a hand that leads. */
  newMove(): Candidate[] {
    const { tools, state } = this;
    const { goodAll, noProblemAll, problemAll, badAll } = this.#quality;
    const held = Suit.ALL.filter((suit) => this.#ofSuit(suit).length > 0);
    const unseen = (suit: Suit) => 8 - tools.numSuitOutCards(suit);
    const voids = (suit: Suit) =>
      tools.getNeighbours().filter((player) => tools.isPlayerSuitOut(player, suit)).length;
    const lowest = (suit: Suit) => this.#ofSuit(suit)[0];
    const highest = (suit: Suit) => tools.getHighestCardBySuit(suit);

    const singles = held.filter(
      (suit) => this.#ofSuit(suit).length === 1 && Card.face(lowest(suit)) >= TEN && unseen(suit) >= 3,
    );
    if (singles.length > 0) {
      const comment = 'Take singlet higher 9; gonna take it any way around.';
      return singles.map((suit) => this.cardToMove(lowest(suit), 20, comment));
    }

    const giveaways = state.is_talon_open ? goodAll.filter((suit) => unseen(suit) === 1) : [];
    if (giveaways.length > 0) {
      const comment = 'special case for good suit giveaway: when otherHandRemainingCards == 1 in this suit';
      return giveaways.map((suit) => this.cardToMove(lowest(suit), 5, comment, true));
    }

    const candidates = noProblemAll
      .filter((suit) => voids(suit) < 2 && unseen(suit) > 3 - voids(suit))
      .map((suit) => this.cardToMove(highest(suit), 6, 'no problem suit, put highest'));
    if (candidates.length === 0) {
      for (const suit of goodAll) {
        if (voids(suit) > 0 && unseen(suit) > 1) {
          candidates.push(this.cardToMove(highest(suit), 71, 'good suit, put highest'));
        } else if (noProblemAll.includes(suit)) {
          candidates.push(this.cardToMove(lowest(suit), 72, 'good suit, put lowest'));
        }
      }
    }
    const problems = problemAll.toSorted((a, b) => a - b);
    candidates.push(...problems.map((suit) => this.#closeOrGiveAway(suit, 'problem suit')));
    if (candidates.length > 0) return candidates;

    const lastResort = held.findLast((suit) => unseen(suit) === 0) ?? badAll[0];
    return [this.#closeOrGiveAway(lastResort, 'last resort')];
  }

  #closeOrGiveAway(suit: Suit, label: string): Candidate {
    const hole = this.tools.shouldCloseHoleInSuit(suit) ? this.tools.getProblemSuitHole(suit) : undefined;
    return hole === undefined
      ? this.cardToMove(this.#ofSuit(suit)[0], 4, `${label}: give away move`)
      : this.cardToMove(hole, 4, `${label}: close hole`);
  }

  getWorstSuit(): Suit {
    const rank = (suit: Suit) => {
      const quality = this.#quality.suitByQuality[suit];
      if (SuitQuality.isProblem(quality)) return SuitQuality.isBad(quality) ? 0 : 1;
      if (SuitQuality.isBad(quality)) return 2;
      return quality.type === 'Singlet' && !quality.small ? 3 : 4;
    };
    return Suit.ALL.toSorted((a, b) => rank(a) - rank(b))[0];
  }

  #highestOfWorstSuit(): Card | undefined {
    return this.tools.getHighestCardBySuit(this.getWorstSuit());
  }

  #ofSuit(suit: Suit): Card[] {
    return Card.ofSuit(this.cards_player, suit);
  }
}
