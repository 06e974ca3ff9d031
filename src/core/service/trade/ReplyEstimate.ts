import type { BidReply } from '../../model/BidReply';
import type { ReplyReason } from './ReplyReason';

/** What inclined a defender to his reply. */
export type ReplyReasonDescription =
  'PREFER_WHIST_SPECIAL' | 'PREFER_WHIST_HIGH_TRUMP' | 'PREFER_PASS_GENTLEMEN' | 'PREFER_WHIST_2_PLAYERS';

/** Why a defender plays with open or closed cards. */
export type IsOpenReason =
  | 'FORCED_2_PLAYERS'
  | 'CLOSED_NON_TRUMP_EMPTY'
  | 'HAVE_HOLE'
  | 'HAVE_MANY_TRUMPS'
  | 'DEFAULT'
  | 'FORCED_RULES';

export interface PhaseOpenEstimate {
  /** Open cards. */
  readonly value: boolean;
  readonly reason: IsOpenReason;
}

/** A defender's reply to the contract, and how he would play it. */
export interface ReplyEstimate {
  readonly bid: BidReply;
  readonly reason: ReplyReason;
  /** None for a reply that the rules force, or the tricks alone. */
  readonly description?: ReplyReasonDescription;
  /** None where only the reply was asked for. */
  readonly state?: PhaseOpenEstimate;
}
