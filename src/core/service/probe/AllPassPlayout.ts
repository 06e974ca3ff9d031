import type { Card } from '../../model/Card';
import { CardSet } from '../../model/CardSet';
import { Player } from '../../model/Player';
import type { RoundSnapshot } from '../../model/RoundSnapshot';
import { countBits, highest, lowest } from '../../utils/BitUtils';
import { isDummy } from '../../utils/PlayerUtils';

/** The remaining cards of seats 0, 1 and 2 in an all-pass deal, and the talon. */
export interface AllPassLayout {
  readonly hands: readonly CardSet[];
  readonly talon: readonly Card[];
}

/** The number of a card's bit in a `CardSet`: 8 × suit + rank. */
type Place = number;

const NONE = -1;

/**
 * Plays an all-pass deal to its end by simple rules: everybody leaves the trick to others if they can. Hands
 * are bit sets, because a bot needs up to a thousand of these playouts to choose one card.
 */
export class AllPassPlayout {
  readonly #round: RoundSnapshot;
  readonly #table: readonly Place[];
  readonly #leader: Player;
  /** The seats in the order in which they play, indexed by the leader of the trick. */
  readonly #order: readonly (readonly Player[])[];
  readonly #carelessness: number;
  readonly #random: () => number;

  /** `carelessness` is the share of cards that are played at random, from 0 to 1. */
  constructor(round: RoundSnapshot, carelessness: number, random: () => number) {
    this.#round = round;
    this.#table = round.table_cards.map(CardSet.place);
    this.#leader = round.table_moves[0]?.owner ?? round.current;
    this.#order = Player.ALL.map((leader) =>
      Player.ALL.map((steps) => Player.after(leader, steps)).filter((player) => !isDummy(player, round)),
    );
    this.#carelessness = carelessness;
    this.#random = random;
  }

  /**
   * Plays the deal to its end, beginning with `card` if given. Returns the number of tricks that `player`
   * takes.
   */
  play({ hands: dealt, talon }: AllPassLayout, card?: Card, player: Player = this.#round.current): number {
    const { turn: start, convention, first_round } = this.#round;
    const hands = [...dealt];
    let leader = this.#leader;
    let tricks = 0;
    for (let turn = start; turn < 10; turn++) {
      const isRuled = convention.pass_show_talon && turn < 2;
      const talonPlace = isRuled ? CardSet.place(talon[turn]) : NONE;
      let suit = isRuled ? talonPlace >> 3 : NONE;
      // In a game for four, the talon card can take the trick.
      let best = isRuled && convention.numPlayers === 4 ? talonPlace & 7 : NONE;
      let taker = best === NONE ? leader : Player.TALON;

      const order = this.#order[leader];
      const laid = turn === start ? this.#table : [];
      for (let i = 0; i < order.length; i++) {
        const seat = order[i];
        let place = laid[i];
        if (place === undefined) {
          const isGiven = card !== undefined && turn === start && i === laid.length;
          place = isGiven
            ? CardSet.place(card)
            : this.#choose(hands, seat, suit, best, i === order.length - 1);
          hands[seat] &= ~(1 << place);
        }
        if (suit === NONE) suit = place >> 3;
        if (place >> 3 !== suit || (place & 7) < best) continue;
        best = place & 7;
        taker = seat;
      }
      if (taker === player) tricks++;
      leader = isRuled ? first_round : taker;
    }
    return tricks;
  }

  /** Chooses the next card of a player. `best` is the rank of the card that is winning the trick so far. */
  #choose(hands: readonly CardSet[], player: Player, suit: number, best: number, isLast: boolean): Place {
    const own = hands[player];
    const followers = suit === NONE ? 0 : ofSuit(own, suit);
    if (this.#carelessness > 0 && this.#random() < this.#carelessness) {
      return this.#pickAny(followers === 0 ? own : followers << (8 * suit));
    }
    if (followers > 0) {
      const ducks = followers & ((1 << Math.max(best, 0)) - 1);
      const isHigh = ducks > 0 || isLast;
      return 8 * suit + (isHigh ? highest(ducks || followers) : lowest(followers));
    }
    const others = hands[Player.after(player)] | hands[Player.after(player, 2)];
    return suit === NONE ? chooseLead(own, others) : chooseDiscard(own, others);
  }

  #pickAny(cards: CardSet): Place {
    let skip = Math.floor(this.#random() * countBits(cards));
    let rest = cards;
    while (skip-- > 0) rest &= rest - 1;
    return lowest(rest);
  }
}

/**
 * Leads the lowest card of a suit: the one in which the others' higher cards outnumber their lower ones by
 * the most.
 */
function chooseLead(own: CardSet, others: CardSet): Place {
  return findBest(own, (suit, cards) => {
    const face = lowest(cards);
    const left = ofSuit(others, suit);
    const higher = countBits(left >> face);
    return { face, worth: left === 0 ? -8 : 2 * higher - countBits(left) };
  });
}

/** Discards the highest card of the suit in which the others have the most lower ones. */
function chooseDiscard(own: CardSet, others: CardSet): Place {
  return findBest(own, (suit, cards) => {
    const face = highest(cards);
    return { face, worth: countBits(ofSuit(others, suit) & ((1 << face) - 1)) };
  });
}

function findBest(
  own: CardSet,
  judge: (suit: number, cards: number) => { readonly face: number; readonly worth: number },
): Place {
  let best = NONE;
  let most = -Infinity;
  for (let suit = 0; suit < 4; suit++) {
    const cards = ofSuit(own, suit);
    if (cards === 0) continue;
    const { face, worth } = judge(suit, cards);
    if (worth <= most) continue;
    most = worth;
    best = 8 * suit + face;
  }
  return best;
}

const ofSuit = (cards: CardSet, suit: number): number => (cards >>> (8 * suit)) & 0xff;
