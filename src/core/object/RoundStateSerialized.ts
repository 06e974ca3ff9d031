import type { Card } from '../model/Card';
import type { Player } from '../model/Player';
import type { RoundPhase } from '../model/RoundPhase';
import type { OfferSerialized } from './OfferSerialized';

/**
 * One deal as stored and sent. The fields are listed in the order in which they are written. `RoundFields`
 * explains them. Lists of bids and replies have an entry for each of the seats 0 to 2, written by `serialize`
 * of `Bid` and `BidReply`.
 */
export interface RoundStateSerialized {
  /** The contract, or an empty text if there is none yet. */
  readonly current_bid: string | null;
  /** The cards dealt to the seats 0 to 2, then the talon. If they are hidden, the list is empty. */
  readonly deal: readonly (readonly Card[])[];
  /** The two dropped cards. 99 stands for a hidden one. */
  readonly drop: readonly Card[] | null;
  readonly first_round: Player;
  readonly is_phase_open: boolean | null;
  readonly is_phase_talon_show: boolean | null;
  /** The seat of the declarer, or null if there is none. */
  readonly player: Player | null;
  readonly start_bid: string;
  readonly trade: readonly (string | null)[];
  readonly trade_highest: readonly (string | null)[];
  readonly trade_reply: readonly (string | null)[];
  /** All cards played so far, in order. */
  readonly turns: readonly Card[];

  /** The phases in which the user asked for a hint or took back a move. */
  readonly hints?: readonly RoundPhase[] | null;
  readonly is_complete_confirmed?: boolean | null;
  readonly is_offer_confirmed?: boolean | null;
  readonly offers?: readonly OfferSerialized[] | null;
  readonly round_num?: number | null;
  readonly skip_round_tricks?: readonly number[] | null;
}
