import { isDummy } from '../utils/PlayerUtils';
import { getDeal, hasTalon, knowsDrop, logAndThrow } from '../utils/StatePlayerUtils';
import { Card } from './Card';
import { CardSet } from './CardSet';
import type { Player } from './Player';
import type { Round } from './Round';
import { RoundPhase } from './RoundPhase';
import type { Suit } from './Suit';

/** One seat's hand in a position: the cards it holds, and what the play so far proves that it cannot hold. */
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

  /** The ten cards dealt to the seat; empty where they are not known. */
  get deal(): readonly Card[] {
    return getDeal(this.#round, this.owner);
  }

  get talon(): readonly Card[] {
    return this.#round.talon;
  }

  /** The cards held now, ascending. A card stays in the hand until its trick is complete. */
  get hand(): readonly Card[] {
    return (this.#hand ??= this.#calcHand());
  }

  /** The cards that cannot be in the hand, in the order found: those played, and the talon's where it is known. */
  get cards_out(): readonly Card[] {
    return this.#cardsOut.cards;
  }

  /** The suits that the seat failed to follow. */
  get suit_out(): readonly Suit[] {
    return this.#cardsOut.suits;
  }

  /** The cards of others that their offers have laid open. */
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

  /** Reads the tricks once: what the seat cannot hold, card by card and suit by suit. */
  #readHistory(): CardsOut {
    const { turn_history, table_moves, is_allpass } = this.#round;
    const out = new CardsOut();
    for (let index = 0; index < turn_history.length; index++) {
      const { moves, talonCard } = turn_history[index];
      for (const { card, owner } of moves) {
        if (owner === this.owner) {
          this.#checkMove(card, index, out);
          // A card alone on the table proves nothing yet.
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

  /** Throws on what no legal play produces; a history from elsewhere can hold it. */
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

/** What a seat cannot hold, in the order found. */
class CardsOut {
  readonly cards: Card[] = [];
  readonly suits: Suit[] = [];
  /** The same cards, to be found fast: the bots ask for every card of every position. */
  set = CardSet.EMPTY;

  add(card: Card): void {
    if (CardSet.has(this.set, card)) return;
    this.set = CardSet.add(this.set, card);
    this.cards.push(card);
  }

  /** The seat played one suit where another was wanted. */
  addVoid(wanted: Suit, played: Suit): void {
    if (played !== wanted && !this.suits.includes(wanted)) this.suits.push(wanted);
  }
}
