import { isDummy } from '../utils/PlayerUtils';
import { getDeal, hasTalon, knowsDrop, logAndThrow } from '../utils/StatePlayerUtils';
import { Card } from './Card';
import { CardSet } from './CardSet';
import type { Player } from './Player';
import type { Round } from './Round';
import { RoundPhase } from './RoundPhase';
import type { Suit } from './Suit';

/**
 * One seat's hand at one moment of a deal. If the hand is hidden, this tells which cards it can't contain, so
 * that bots can guess it.
 */
export class HandState {
  readonly #round: Round;
  #hand?: readonly Card[];
  #out?: CardsOut;

  constructor(
    round: Round,
    readonly owner: Player,
  ) {
    this.#round = round;
  }

  /** The ten cards dealt to the seat, or an empty list if they are hidden. */
  get deal(): readonly Card[] {
    return getDeal(this.#round, this.owner);
  }

  get talon(): readonly Card[] {
    return this.#round.talon;
  }

  /** The cards held now, from low to high. A played card still counts until its trick is complete. */
  get hand(): readonly Card[] {
    return (this.#hand ??= this.#calcHand());
  }

  /** Cards that the hand can't hold because they have been played or were dealt to the talon. */
  get cards_out(): readonly Card[] {
    return this.#cardsOut.cards;
  }

  /** Suits that the hand doesn't have. The seat has shown this by playing a card of another suit. */
  get suit_out(): readonly Suit[] {
    return this.#cardsOut.suits;
  }

  /** Cards that the hand can't hold because another player showed them when making an offer. */
  get deal_cards_out(): readonly Card[] {
    return this.#round.deal_cards_out[this.owner];
  }

  isSuitOut(suit: Suit): boolean {
    return this.#cardsOut.suits.includes(suit) || CardSet.hasWholeSuit(this.#cardsOut.set, suit);
  }

  isCardOut(card: Card): boolean {
    return (
      CardSet.has(this.#cardsOut.set, card) || this.isSuitOut(Card.suit(card)) || this.isDealCardOut(card)
    );
  }

  isDealCardOut(card: Card): boolean {
    return this.deal_cards_out.includes(card);
  }

  get #cardsOut(): CardsOut {
    return (this.#out ??= this.#readHistory());
  }

  get #holdsTalon(): boolean {
    const round = this.#round;
    return round.phase >= RoundPhase.TRADE_CYCLE_COMPLETE_TALON_VERIFIED && hasTalon(round, this.owner);
  }

  #calcHand(): readonly Card[] {
    const round = this.#round;
    const { deal } = this;
    if (deal.length === 0 || (round.is_allpass && isDummy(this.owner, round))) return [];

    const dealt = this.#holdsTalon ? [...this.talon, ...deal] : deal;
    const held = dealt.filter((card) => !this.isCardOut(card)).sort((a, b) => a - b);
    const { drop } = round;
    const isDropped = drop && round.phase >= RoundPhase.TRADE_CYCLE_COMPLETE_DROP_COMMITED;
    return isDropped && knowsDrop(round, this.owner)
      ? held.filter((card) => !drop.cards.includes(card))
      : held;
  }

  /** Goes through the tricks and collects the cards and suits that the seat can't hold any more. */
  #readHistory(): CardsOut {
    const { turn_history, table_moves, is_allpass } = this.#round;
    const out = new CardsOut();
    for (let index = 0; index < turn_history.length; index++) {
      const { moves, talonCard } = turn_history[index];
      for (const { card, owner } of moves) {
        if (owner === this.owner) {
          this.#checkMove(card, index, out);
          // If a seat plays another suit, it has no card of the suit wanted. This is only concluded once the
          // trick has a second card.
          if (moves.length > 1) out.addVoid(Card.suit(talonCard ?? moves[0].card), Card.suit(card));
        }
        if (moves !== table_moves) out.add(card);
      }
      if (talonCard !== undefined) out.add(talonCard);
    }
    if (!is_allpass && !this.#holdsTalon) {
      for (const card of this.talon) out.add(card);
    }
    return out;
  }

  /** Throws if the seat can't have played this card, for example in a broken record. */
  #checkMove(card: Card, index: number, out: CardsOut): void {
    const { owner, deal, talon } = this;
    const isDeclarer = owner === this.#round.player;
    const isDealt =
      deal.length === 0 ||
      deal.includes(card) ||
      (isDeclarer && (talon.length === 0 || talon.includes(card)));
    const isVoid = out.suits.includes(Card.suit(card));
    if (isDealt && !isVoid && !CardSet.has(out.set, card)) return;

    const name = Card.toString(card);
    const moment = `by ${owner} at turn ${index}`;
    if (CardSet.has(out.set, card)) logAndThrow(`Illegal move ${name} ${moment}: card already out`);
    if (isDealt) logAndThrow(`Illegal move ${name} ${moment}`);
    if (!isDeclarer) {
      logAndThrow(`Illegal move by defender ${name}(${card}) ${moment}: check at player deal: [${deal}]`);
    }
    logAndThrow(
      `Illegal move by player ${name} ${moment}: check at player deal: [${deal}] and talon: [${talon}]`,
    );
  }

  toString(): string {
    return 'HandState';
  }
}

/** The cards and suits that a seat can't hold. */
class CardsOut {
  readonly cards: Card[] = [];
  readonly suits: Suit[] = [];
  /**
   * The cards of the list `cards` as a set, for a fast lookup: bots check every card in thousands of
   * positions.
   */
  set = CardSet.EMPTY;

  add(card: Card): void {
    if (CardSet.has(this.set, card)) return;
    this.set = CardSet.add(this.set, card);
    this.cards.push(card);
  }

  /** Records that the seat has no card of the `wanted` suit if it has `played` another one. */
  addVoid(wanted: Suit, played: Suit): void {
    if (played !== wanted && !this.suits.includes(wanted)) this.suits.push(wanted);
  }
}
