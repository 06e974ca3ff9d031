import { isDummy } from '../utils/PlayerUtils';
import { getDeal, hasTalon, knowsDrop, report } from '../utils/StatePlayerUtils';
import { Card } from './Card';
import type { Player } from './Player';
import type { Round } from './Round';
import { RoundPhase } from './RoundPhase';
import type { Suit } from './Suit';

/** One seat's hand in a position: the cards it holds, and what the play so far proves that it cannot hold. */
export class HandState {
  readonly #round: Round;
  #hand?: readonly Card[];
  #cards_out?: readonly Card[];
  #suit_out?: readonly Suit[];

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
    return (this.#cards_out ??= this.#calcCardOut());
  }

  /** The suits that the seat failed to follow. */
  get suit_out(): readonly Suit[] {
    return (this.#suit_out ??= this.#calcSuitOut());
  }

  /** The cards of others that their offers have laid open. */
  get deal_cards_out(): readonly Card[] {
    return this.#round.deal_cards_out[this.owner];
  }

  isSuitOut(suit: Suit): boolean {
    if (this.suit_out.includes(suit)) return true;
    return this.cards_out.filter((card) => Card.suit(card) === suit).length >= Card.FACES.length;
  }

  isCardOut(card: Card): boolean {
    return this.isSuitOut(Card.suit(card)) || this.cards_out.includes(card) || this.isDealCardOut(card);
  }

  isDealCardOut(card: Card): boolean {
    return this.deal_cards_out.includes(card);
  }

  get #holdsTalon(): boolean {
    return (
      hasTalon(this.#round, this.owner) && this.#round.phase >= RoundPhase.TRADE_CYCLE_COMPLETE_TALON_VERIFIED
    );
  }

  #calcHand(): readonly Card[] {
    const round = this.#round;
    if (this.deal.length === 0) return [];
    if (round.is_allpass && isDummy(this.owner, round)) return [];

    const taken = this.#holdsTalon ? [...this.talon, ...this.deal] : this.deal;
    const isDropped =
      round.phase >= RoundPhase.TRADE_CYCLE_COMPLETE_DROP_COMMITED && knowsDrop(round, this.owner);
    const dropped = (isDropped && round.drop?.cards) || [];
    return taken.filter((card) => !this.isCardOut(card) && !dropped.includes(card)).sort((a, b) => a - b);
  }

  #calcCardOut(): readonly Card[] {
    const round = this.#round;
    const isTalonShown = round.is_allpass && round.convention.pass_show_talon;
    const out = new Set<Card>();
    round.turn_history.forEach(({ moves }, index) => {
      for (const { card, owner } of moves) {
        if (owner === this.owner) this.#checkMove(card, index, out);
        if (!round.table_cards.includes(card)) out.add(card);
      }
      if (isTalonShown && index < 2) out.add(this.talon[index]);
    });
    if (!round.is_allpass && !this.#holdsTalon) {
      for (const card of this.talon) out.add(card);
    }
    return [...out];
  }

  /** The history can hold what no legal play produces when it comes from elsewhere. */
  #checkMove(card: Card, index: number, out: ReadonlySet<Card>): void {
    const { owner, deal, talon } = this;
    const move = `${Card.toString(card)} by ${owner} at turn ${index}`;
    if (out.has(card)) report(`Illegal move ${move}: card already out`);
    if (deal.length === 0 || deal.includes(card)) return;
    if (owner !== this.#round.player) {
      report(
        `Illegal move by defender ${Card.toString(card)}(${card}) by ${owner} at turn ${index}: ` +
          `check at player deal: [${deal}]`,
      );
    }
    if (talon.length > 0 && !talon.includes(card)) {
      report(`Illegal move by player ${move}: check at player deal: [${deal}] and talon: [${talon}]`);
    }
  }

  #calcSuitOut(): readonly Suit[] {
    const round = this.#round;
    const isTalonShown = round.is_allpass && round.convention.pass_show_talon;
    const out: Suit[] = [];
    round.turn_history.forEach(({ moves }, index) => {
      const own = moves.find((move) => move.owner === this.owner);
      if (!own) return;
      const suit = Card.suit(own.card);
      if (out.includes(suit)) {
        report(`Illegal move ${Card.toString(own.card)} by ${this.owner} at turn ${index}`);
      }
      const wanted = Card.suit(isTalonShown && index < 2 ? this.talon[index] : moves[0].card);
      // A card alone proves nothing yet.
      if (moves.length > 1 && suit !== wanted && !out.includes(wanted)) out.push(wanted);
    });
    return out;
  }

  toString(): string {
    return 'HandState';
  }
}
