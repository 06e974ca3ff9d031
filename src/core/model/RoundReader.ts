/*
 * Passes reads of a deal's data on to whatever `fields` returns at that moment, and keeps no copy.
 * A subclass that returns another `fields` object thereby changes what all the getters here
 * return. Because the class implements `RoundFields`, a field added to that interface doesn't
 * compile until it has a getter here as well.
 */
import type { Bid } from './Bid';
import type { BidReply } from './BidReply';
import type { Card } from './Card';
import type { Convention } from './Convention';
import type { Drop } from './Drop';
import type { Offer } from './Offer';
import type { Player, Seats } from './Player';
import type { RoundFields } from './RoundFields';
import type { RoundPhase } from './RoundPhase';

/**
 * Makes the fields of a deal available as its own properties. Base class of the deal in progress and of the
 * snapshots, which differ in what `fields` returns.
 */
export abstract class RoundReader implements RoundFields {
  /**
   * The getters below live on the prototype, so spreading a reader with `...` copies none of them.
   * To copy a deal, spread this object instead, as `RoundSnapshot.with` does.
   */
  abstract readonly fields: RoundFields;

  get convention(): Convention {
    return this.fields.convention;
  }

  get isDummy(): boolean {
    return this.fields.isDummy;
  }

  get roundNum(): number {
    return this.fields.roundNum;
  }

  get player0(): readonly Card[] {
    return this.fields.player0;
  }

  get player1(): readonly Card[] {
    return this.fields.player1;
  }

  get player2(): readonly Card[] {
    return this.fields.player2;
  }

  get talon(): readonly Card[] {
    return this.fields.talon;
  }

  get first_round(): Player {
    return this.fields.first_round;
  }

  get start_bid(): Bid {
    return this.fields.start_bid;
  }

  get turns(): readonly Card[] {
    return this.fields.turns;
  }

  /**
   * Has three states. Compare with `undefined` to learn whether the choice has been made, since
   * false is a choice too.
   */
  get is_phase_open(): boolean | undefined {
    return this.fields.is_phase_open;
  }

  get is_phase_talon_show(): boolean | undefined {
    return this.fields.is_phase_talon_show;
  }

  get drop(): Drop | undefined {
    return this.fields.drop;
  }

  get trade(): Seats<Bid> {
    return this.fields.trade;
  }

  get trade_highest(): Seats<Bid> {
    return this.fields.trade_highest;
  }

  get trade_reply(): Seats<BidReply> {
    return this.fields.trade_reply;
  }

  get current_bid(): Bid {
    return this.fields.current_bid;
  }

  get offers(): readonly Offer[] {
    return this.fields.offers;
  }

  get hints(): readonly RoundPhase[] {
    return this.fields.hints;
  }

  get skipRoundTricks(): readonly number[] {
    return this.fields.skipRoundTricks;
  }

  get isLastTurnRequiresConfirm(): boolean {
    return this.fields.isLastTurnRequiresConfirm;
  }

  get isCompleteConfirmed(): boolean {
    return this.fields.isCompleteConfirmed;
  }

  /**
   * Also true if there was never an offer, so it doesn't prove an agreement.
   * `RoundSnapshot.isCompleteByOffer` therefore looks at `acceptedOffer` as well.
   */
  get is_offer_confirmed(): boolean {
    return this.fields.is_offer_confirmed;
  }

  get isValidMove(): boolean {
    return this.fields.isValidMove;
  }

  get deal_cards_out(): Seats<readonly Card[]> {
    return this.fields.deal_cards_out;
  }
}
