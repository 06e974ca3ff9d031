import type { Card } from '../model/Card';
import type { Player } from '../model/Player';
import type { RoundPhase } from '../model/RoundPhase';
import type { OfferSerialized } from './OfferSerialized';

/**
 * One deal as a plain record, its fields in the order in which they are written. Bids and replies are in their
 * text form, with an entry for each of the seats 0 to 2.
 */
export interface RoundStateSerialized {
  /** The contract. */
  readonly current_bid: string | null;
  /** The hands of the seats 0 to 2, then the talon; empty where the cards are not known. */
  readonly deal: readonly (readonly Card[])[];
  /** Two cards, each 99 when hidden. */
  readonly drop: readonly Card[] | null;
  readonly first_round: Player;
  readonly is_phase_open: boolean | null;
  readonly is_phase_talon_show: boolean | null;
  /** The declarer. */
  readonly player: Player | null;
  readonly start_bid: string;
  readonly trade: readonly (string | null)[];
  readonly trade_highest: readonly (string | null)[];
  readonly trade_reply: readonly (string | null)[];
  /** Every card played, in order. */
  readonly turns: readonly Card[];

  /** The phases in which the user took a hint. */
  readonly hints?: readonly RoundPhase[] | null;
  readonly is_complete_confirmed?: boolean | null;
  readonly is_offer_confirmed?: boolean | null;
  readonly offers?: readonly OfferSerialized[] | null;
  readonly round_num?: number | null;
  /** Tricks of each seat in the skipped rest of the deal. */
  readonly skip_round_tricks?: readonly number[] | null;
}
