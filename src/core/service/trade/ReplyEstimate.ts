import type { BidReply } from '../../model/BidReply';
import type { ReplyReason } from './ReplyReason';

/** A reason for a defender's reply in addition to the expected tricks. */
export type ReplyReasonDescription =
  'PREFER_WHIST_SPECIAL' | 'PREFER_WHIST_HIGH_TRUMP' | 'PREFER_PASS_GENTLEMEN' | 'PREFER_WHIST_2_PLAYERS';

/** Why a defender wants to play with open or with closed cards. */
export type IsOpenReason =
  | 'FORCED_2_PLAYERS'
  | 'CLOSED_NON_TRUMP_EMPTY'
  | 'HAVE_HOLE'
  | 'HAVE_MANY_TRUMPS'
  | 'DEFAULT'
  | 'FORCED_RULES';

export interface PhaseOpenEstimate {
  /** Whether the defender wants to play with open cards. */
  readonly value: boolean;
  readonly reason: IsOpenReason;
}

/** A defender's reply to the contract, and whether they would play it with open cards. */
export interface ReplyEstimate {
  readonly bid: BidReply;
  readonly reason: ReplyReason;
  /** A reason for the reply in addition to the expected tricks, or `undefined` if there is none. */
  readonly description?: ReplyReasonDescription;
  /** Whether the defender would play with open cards, or `undefined` if only the reply was decided. */
  readonly state?: PhaseOpenEstimate;
}
