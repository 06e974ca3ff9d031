/*
 * Proposes cards for one all-pass position from fixed rules, without playing the deal out. `calc`
 * first tries `#getExplicitMove`, whose answer stands alone, and then splits by situation:
 * leading, following suit or discarding. Suits are judged by `#quality`, which is built once per
 * position, and `tools` supplies what is known about the cards that are out. The rules are tried
 * in order, so an earlier match hides the later ones.
 */
import { Card } from '../../model/Card';
import { Face } from '../../model/Face';
import type { ProbeRule } from '../../model/ProbeRule';
import { Suit } from '../../model/Suit';
import * as StateCardUtils from '../../utils/StateCardUtils';
import { type Candidate, ProbeProviderBase } from './ProbeProviderBase';
import { SuitQuality } from './SuitQuality';
import { SuitQualityModel } from './SuitQualityModel';

/**
 * Suits of two cards, written with the higher card first. The bot prefers to discard from the suit that comes
 * first in this list.
 */
const DOUBLETONS = 'AK AQ AJ A8 A7 K7 KQ Q7 Q8 A10 K10 Q10 QJ J10 K9 Q9 K8 Q8 J8 J7 J9 109 107'.split(' ');

/**
 * Faces count up from the seven as 0, so the nine is 2. A lone card is discarded early from the
 * nine up, but led early only from the ten up.
 */
const NINE = 2;
const TEN = 3;

/** The simple rules of thumb for all-pass deals, by which EASY bots play. */
export class ProbeProviderAllPass extends ProbeProviderBase {
  readonly #quality = new SuitQualityModel({
    cards: this.cards_player,
    outCards: StateCardUtils.getOutCards(this.state),
    tableCards: this.state.table_cards,
  });

  calc(): Candidate[] {
    const explicit = this.#getExplicitMove();
    if (explicit) return [explicit];
    const { moveSuit } = this;
    if (moveSuit === undefined) return this.#newMove();
    return this.ofSuit(moveSuit).length > 0 ? [this.#replyMove(moveSuit)] : this.#dropMove(moveSuit);
  }

  /**
   * The last card is proposed even for a lead, so its test has to come before the return for an
   * undefined `moveSuit`. A result of `undefined` hands the choice to the other rules.
   */
  #getExplicitMove(): Candidate {
    const { tools, state, moveSuit, cards_player } = this;
    const propose = (card: Card | undefined, reason: number, comment: ProbeRule) =>
      this.cardToMove(card, reason, comment, true);

    if (cards_player.length === 1) return propose(cards_player[0], 10, 'ONLY_CARD');
    if (moveSuit === undefined) return undefined;

    const followers = this.ofSuit(moveSuit);
    const numTableCards = state.table_cards.length;
    if (followers.length === 0) {
      if (!state.is_allpass_talon_phase) return undefined;
      return propose(this.#highestOfWorstSuit(), 14, 'DROP_WORST');
    }
    if (followers.length === 1) return propose(followers[0], 11, 'ONLY_CARD');
    if (numTableCards > 0 && !tools.canTake()) {
      return propose(followers.at(-1), 12, 'DUCK_HIGH');
    }
    // In last place with no way to stay under, the trick is taken anyway, so the highest card
    // goes: ♠JQA after ♠8 and ♠10 plays ♠A.
    if (numTableCards === 2 && !tools.canDrop() && !tools.isFourPlayersAllPass()) {
      return propose(followers.at(-1), 13, 'TAKE_HIGH');
    }
    if (state.turn === 8 && tools.canDrop()) {
      return propose(followers[0], 15, 'GIVE_AWAY');
    }
    return undefined;
  }

  /** Chooses a card that follows suit. */
  #replyMove(suit: Suit): Candidate {
    const { tools } = this;
    const best = tools.getBestMoveCard(suit);
    if (tools.isFourPlayersAllPass()) {
      return this.cardToMove(best, 101, 'GIVE_AWAY');
    }
    if (this.#quality.goodAll.includes(suit)) {
      return this.cardToMove(best, 110, 'GIVE_AWAY');
    }
    if (tools.shouldCloseHoleInSuit(suit)) {
      return this.cardToMove(tools.getProblemSuitHole(suit) ?? best, 111, 'CLOSE_HOLE');
    }
    return this.cardToMove(best, 112, 'GIVE_AWAY');
  }

  /** Chooses a discard if the hand can't follow suit. */
  #dropMove(moveSuit: Suit): Candidate[] {
    // `numSuitOutCards` includes the hand's own cards, so 8 means that the whole suit is accounted
    // for and no opponent can lead it.
    const suits = Suit.ALL.filter((suit) => suit !== moveSuit && this.tools.numSuitOutCards(suit) < 8).map(
      (suit) => this.ofSuit(suit),
    );

    const single = suits.filter((cards) => cards.length === 1 && Card.face(cards[0]) >= NINE);
    if (single.length > 0) {
      return single.map(([card]) => this.cardToMove(card, 20, 'SINGLETON'));
    }

    const pairs = suits
      .filter((cards) => cards.length === 2)
      .flatMap(([low, high]) => {
        const faces = Face.toString(Card.face(high)) + Face.toString(Card.face(low));
        // ♠8 and ♠K read as "K8" and take that position in the list. A pair that isn't listed,
        // such as 98, drops out here.
        return DOUBLETONS.flatMap((pair, position) => (pair === faces ? { high, position } : []));
      })
      .sort((a, b) => a.position - b.position);
    if (pairs.length > 0) {
      // The first pair stays, and a later one if it is at most two places behind its neighbour. AK
      // at 0 and AJ at 2 are both kept; of AK and A8, at 3, only AK is.
      return pairs
        .filter(({ position }, i) => i === 0 || position - pairs[i - 1].position <= 2)
        .map(({ high }) => this.cardToMove(high, 21, 'HIGH_OF_PAIR'));
    }
    return [this.cardToMove(this.#highestOfWorstSuit(), 666, 'DROP_WORST')];
  }

  /** Chooses a card for leading a trick. */
  #newMove(): Candidate[] {
    const { tools, state } = this;
    const { goodAll, noProblemAll, problemAll, badAll } = this.#quality;
    const held = Suit.ALL.filter((suit) => this.ofSuit(suit).length > 0);
    const unseen = (suit: Suit) => 8 - tools.numSuitOutCards(suit);
    const voids = (suit: Suit) =>
      tools.getNeighbours().filter((player) => tools.isPlayerSuitOut(player, suit)).length;
    const lowest = (suit: Suit) => this.ofSuit(suit)[0];
    const highest = (suit: Suit) => tools.getHighestCardBySuit(suit);

    const singles = held.filter(
      (suit) => this.ofSuit(suit).length === 1 && Card.face(lowest(suit)) >= TEN && unseen(suit) >= 3,
    );
    if (singles.length > 0) {
      return singles.map((suit) => this.cardToMove(lowest(suit), 20, 'SINGLETON'));
    }

    // With ♣10QA in the hand, ♣8, ♣9 and ♣J played and ♣7 open in the talon, only ♣K is unseen, so
    // ♣10 is led to pass the lead to its holder.
    const giveaways = state.is_talon_open ? goodAll.filter((suit) => unseen(suit) === 1) : [];
    if (giveaways.length > 0) {
      return giveaways.map((suit) => this.cardToMove(lowest(suit), 5, 'GIVE_AWAY', true));
    }

    // A void opponent lowers the number of unseen cards that is needed: at least four if nobody is
    // void, three if one is. A suit that two opponents lack is left out.
    const candidates = noProblemAll
      .filter((suit) => voids(suit) < 2 && unseen(suit) > 3 - voids(suit))
      .map((suit) => this.cardToMove(highest(suit), 6, 'SAFE_HIGH'));
    if (candidates.length === 0) {
      // These leads are only tried if the stricter test above found nothing. ♦78QKA leaves 3
      // unseen diamonds, too few for that test, so ♦7 is led from the bottom as rule 72.
      for (const suit of goodAll) {
        if (voids(suit) > 0 && unseen(suit) > 1) {
          candidates.push(this.cardToMove(highest(suit), 71, 'SAFE_HIGH'));
        } else if (noProblemAll.includes(suit)) {
          candidates.push(this.cardToMove(lowest(suit), 72, 'SAFE_LOW'));
        }
      }
    }
    candidates.push(...problemAll.map((suit) => this.#closeOrGiveAway(suit)));
    if (candidates.length > 0) return candidates;

    const lastResort = held.findLast((suit) => unseen(suit) === 0) ?? badAll[0];
    return [this.#closeOrGiveAway(lastResort)];
  }

  #closeOrGiveAway(suit: Suit): Candidate {
    const hole = this.tools.shouldCloseHoleInSuit(suit) ? this.tools.getProblemSuitHole(suit) : undefined;
    return hole === undefined
      ? this.cardToMove(this.ofSuit(suit)[0], 4, 'GIVE_AWAY')
      : this.cardToMove(hole, 4, 'CLOSE_HOLE');
  }

  /**
   * Ranks the suits from 0, a problem suit that is also bad, up to 4, and takes the lowest rank.
   * The sort is stable, so a tie goes to the suit that comes first in `Suit.ALL`.
   */
  #getWorstSuit(): Suit {
    const rank = (suit: Suit) => {
      const quality = this.#quality.suitByQuality[suit];
      if (SuitQuality.isProblem(quality)) return SuitQuality.isBad(quality) ? 0 : 1;
      if (SuitQuality.isBad(quality)) return 2;
      return quality.type === 'Singlet' && !quality.small ? 3 : 4;
    };
    return Suit.ALL.toSorted((a, b) => rank(a) - rank(b))[0];
  }

  #highestOfWorstSuit(): Card | undefined {
    return this.tools.getHighestCardBySuit(this.#getWorstSuit());
  }
}
