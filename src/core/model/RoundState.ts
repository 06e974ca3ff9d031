import { action, computedStruct, observableRef } from 'mobx';
import * as StatePlayerUtils from '../utils/StatePlayerUtils';
import * as StateTradeUtils from '../utils/StateTradeUtils';
import type { Bid } from './Bid';
import type { BidReply } from './BidReply';
import type { Card } from './Card';
import type { Convention } from './Convention';
import type { Drop } from './Drop';
import type { HandState } from './HandState';
import type { Move } from './Move';
import type { Offer } from './Offer';
import { Player, type Seats } from './Player';
import type { Round } from './Round';
import { RoundFields, type RoundInit } from './RoundFields';
import { RoundPhase } from './RoundPhase';
import { RoundReader } from './RoundReader';
import { RoundSnapshot } from './RoundSnapshot';
import type { Suit } from './Suit';
import type { Turn } from './Turn';

/**
 * The deal in progress. It holds the latest snapshot in an observable field and replaces it whenever
 * something happens, so everything that reads a deal is updated. Some operations throw, and change nothing,
 * if they come at the wrong moment.
 */
export class RoundState extends RoundReader implements Round {
  readonly #rules: { readonly convention: Convention };
  @observableRef private accessor last: RoundSnapshot;
  /**
   * After a change of the convention: the last snapshot (`from`), and a copy of it under the new convention
   * (`to`).
   */
  #followed?: { readonly from: RoundSnapshot; readonly to: RoundSnapshot };

  /** If `convention` is a getter, the deal follows its changes. Settings can change during a deal. */
  constructor(init: RoundInit) {
    super();
    this.#rules = init;
    this.last = new RoundSnapshot(RoundFields.create(init));
  }

  /** The current snapshot, always under the current convention. */
  get now(): RoundSnapshot {
    const { last } = this;
    const { convention } = this.#rules;
    if (last.convention === convention) return last;
    if (this.#followed?.from !== last || this.#followed.to.convention !== convention) {
      this.#followed = { from: last, to: last.with({ convention }) };
    }
    return this.#followed.to;
  }

  get fields(): RoundFields {
    return this.now.fields;
  }

  @action private change(changes: Partial<RoundFields>): void {
    this.last = this.now.with(changes);
  }

  appendBid(bid: Bid): void {
    const highest = StateTradeUtils.getHighestBid(this.now);
    if (!bid.is_pass && StateTradeUtils.isGreater(highest, bid)) {
      throw new Error(
        `Can not set lower non-pass bid [${bid}] than current highest bid [${highest}]\n\n${this.print()}`,
      );
    }
    const { owner } = bid;
    if (!isSeat(owner)) throw new Error(`appended Bid must have owner: ${bid} ${Player.toStr(owner)}`);

    const isOwnHighest = StateTradeUtils.isGreater(bid, this.trade_highest[owner]);
    this.change({
      trade: replaced(this.trade, owner, bid),
      trade_highest: isOwnHighest ? replaced(this.trade_highest, owner, bid) : this.trade_highest,
    });
  }

  /** Call this when the talon has been shown. The declarer then holds it. */
  setPhaseTalonShow(is_phase_talon_show: boolean): void {
    if (!StateTradeUtils.isTradeComplete(this.now)) {
      throw new Error('Can not set talon phase before trade cycle phase is complete');
    }
    this.change({ is_phase_talon_show });
  }

  setDrop(drop: Drop): void {
    if (this.is_drop_set) throw new Error('Drop already set');
    if (this.phase !== RoundPhase.TRADE_CYCLE_COMPLETE_TALON_VERIFIED) {
      throw new Error(`Wrong phase at setting drop: ${RoundPhase.toString(this.phase)}`);
    }
    this.change({ drop });
  }

  /**
   * Sets the contract. This is the declarer's final bid or, if everybody passed, a pass without an `owner`.
   */
  setCurrentBid(bid: Bid): void {
    const highest = isSeat(bid.owner) ? this.trade_highest[bid.owner] : undefined;
    if (highest?.is_misere) {
      if (!bid.is_misere) throw new Error('Misere must be followed by misere only');
    } else {
      this.#checkContract(bid, highest);
    }
    this.change({ current_bid: bid });
  }

  #checkContract(bid: Bid, highest: Bid | undefined): void {
    if (this.current_bid.is_active) throw new Error('Current bid already set');
    const phase = RoundPhase.toString(this.phase);
    if (bid.is_pass && this.phase !== RoundPhase.TRADE_CYCLE_COMPLETE) {
      throw new Error(`Wrong phase at setting pass bid: ${phase}`);
    }
    if (!bid.is_pass && this.phase !== RoundPhase.TRADE_CYCLE_COMPLETE_DROP_COMMITED) {
      throw new Error(`Wrong phase at setting non-pass bid: ${phase}`);
    }
    if (highest && StateTradeUtils.isGreater(highest, bid)) {
      throw new Error(`Can not lower highest bid: ${bid.owner} ${bid}`);
    }
  }

  appendBidReply(reply: BidReply): void {
    const { owner } = reply;
    if (!isSeat(owner)) throw new Error(`appended BidReply must have owner: ${reply} ${Player.toStr(owner)}`);
    this.change({ trade_reply: replaced(this.trade_reply, owner, reply) });
  }

  /** Sets whether the whist is open. In all-pass play it has to be false. */
  setPhaseOpen(is_phase_open: boolean): void {
    if (!this.is_allpass && !StateTradeUtils.isTradeReplyComplete(this.now)) {
      throw new Error('Can not set game type before trade reply phase complete');
    }
    this.change({ is_phase_open });
  }

  /** Plays a card for the seat to act. An illegal card is not played and only clears `isValidMove`. */
  @action appendCard(card: Card): void {
    this.last = this.now.appendCard(card);
  }

  /** Like `appendCard`, but a complete trick stays on the table until `confirmLastTurn` is called. */
  @action appendMove(card: Card): void {
    this.appendCard(card);
    if (this.isValidMove && this.turn_history.at(-1)?.take !== undefined) this.resetConfirmLastTurn();
  }

  popCard(): void {
    this.change({ turns: this.turns.slice(0, -1) });
  }

  /** Takes a complete trick off the table. Only then does it count in `turn`. */
  confirmLastTurn(): void {
    this.change({ isLastTurnRequiresConfirm: false });
  }

  resetConfirmLastTurn(): void {
    this.change({ isLastTurnRequiresConfirm: true });
  }

  setCompleteConfirmed(): void {
    this.change({ isCompleteConfirmed: true });
  }

  /**
   * Adds an offer. Unless it is a give-up, the others then vote on it. From then on, everybody sees the cards
   * of whoever made it, even if it is rejected.
   */
  appendOffer(offer: Offer): void {
    const { owner } = offer;
    if (this.acceptedOffer || this.hasActiveOffer) {
      throw new Error(
        'Can not append offer, another offer in progress: \n' +
          `acceptedOffer: ${this.acceptedOffer ?? null}; activeOffer: ${this.activeOffer ?? null}`,
      );
    }
    if (offer.isGiveUp && !this.convention.give_up) throw new Error('Giveup not allowed by convention');
    if (offer.isGiveUp && owner !== this.current) throw new Error('Giveup for not current is not allowed');
    if (owner === Player.TALON) throw new Error('Talon player is not allowed for offers');

    const shown = StatePlayerUtils.getDeal(this, owner);
    const [out0, out1, out2] = this.deal_cards_out.map((out, seat) =>
      seat === owner ? out : [...out, ...shown],
    );
    this.change({
      offers: [...this.offers, offer],
      is_offer_confirmed: false,
      deal_cards_out: [out0, out1, out2],
    });
  }

  /** Records a player's vote on the last offer. */
  voteOffer(player: Player, agree: boolean): void {
    const offer = this.offers.at(-1);
    if (!offer) return;
    this.change({
      offers: [...this.offers.slice(0, -1), agree ? offer.accept(player) : offer.reject(player)],
    });
  }

  /** Closes the vote on the last offer. The deal ends if everybody agreed. Otherwise it goes on. */
  confirmOffer(): void {
    this.change({ is_offer_confirmed: true });
  }

  /** Records that the user asked for a hint or took back a move in the current phase. */
  markHint(): void {
    if (!this.hints.includes(this.phase)) this.change({ hints: [...this.hints, this.phase] });
  }

  /** Ends the deal early. `skipRoundTricks` says how many of the remaining tricks each seat gets. */
  setSkipRoundTricks(skipRoundTricks: readonly number[]): void {
    this.change({ skipRoundTricks });
  }

  get phase(): RoundPhase {
    return this.now.phase;
  }

  get current(): Player {
    return this.now.current;
  }

  get player(): Player | undefined {
    return this.now.player;
  }

  get trump(): Suit {
    return this.now.trump;
  }

  get is_allpass(): boolean {
    return this.now.is_allpass;
  }

  get is_misere(): boolean {
    return this.now.is_misere;
  }

  get is_drop_set(): boolean {
    return this.now.is_drop_set;
  }

  get is_whist_kind_set(): boolean {
    return this.now.is_whist_kind_set;
  }

  get is_stalingrad(): boolean {
    return this.now.is_stalingrad;
  }

  get is_allpass_talon_phase(): boolean {
    return this.now.is_allpass_talon_phase;
  }

  get is_talon_open(): boolean {
    return this.now.is_talon_open;
  }

  get is_cards_open(): boolean {
    return this.now.is_cards_open;
  }

  get turn_history(): readonly Turn[] {
    return this.now.turn_history;
  }

  // Each snapshot computes these lists again. `computedStruct` compares them by content, so that the screen
  // is only updated if a list has really changed.
  @computedStruct get table_moves(): readonly Move[] {
    return this.now.table_moves;
  }

  @computedStruct get table_cards(): readonly Card[] {
    return this.now.table_cards;
  }

  get turn(): number {
    return this.now.turn;
  }

  get remainTricks(): number {
    return this.now.remainTricks;
  }

  @computedStruct get tricks(): readonly number[] {
    return this.now.tricks;
  }

  get isSkipped(): boolean {
    return this.now.isSkipped;
  }

  get activeOffer(): Offer | undefined {
    return this.now.activeOffer;
  }

  get acceptedOffer(): Offer | undefined {
    return this.now.acceptedOffer;
  }

  get isCompleteByOffer(): boolean {
    return this.now.isCompleteByOffer;
  }

  get hasActiveOffer(): boolean {
    return this.now.hasActiveOffer;
  }

  get isGiveUp(): boolean {
    return this.now.isGiveUp;
  }

  get hands(): Seats<HandState> {
    return this.now.hands;
  }

  @computedStruct get availableMoves(): readonly Card[] {
    return this.now.availableMoves;
  }

  get isValidEvaluated(): boolean {
    return this.now.isValidEvaluated;
  }

  get isValidFinal(): boolean {
    return this.now.isValidFinal;
  }

  print(): string {
    return this.now.print();
  }

  override toString(): string {
    return this.print();
  }
}

const isSeat = (player: Player | undefined): player is Player =>
  player !== undefined && Player.ALL.includes(player);

function replaced<T>([a, b, c]: Seats<T>, player: Player, value: T): Seats<T> {
  return [player === 0 ? value : a, player === 1 ? value : b, player === 2 ? value : c];
}
