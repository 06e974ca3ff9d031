import type { Bid } from '../../model/Bid';
import type { Drop } from '../../model/Drop';
import type { EstimateReason } from './EstimateReason';

/** What a bot wants to bid or to play as its contract. */
export interface BidEstimate {
  /** The bid or contract that the bot wants, or `undefined` if the declarer should give up. */
  readonly bid?: Bid;
  readonly reason: EstimateReason;
  readonly isGiveUp?: boolean;
  /** The drop for this contract. Only set by bots that can see all cards. */
  readonly cheatDrop?: Drop;
}
