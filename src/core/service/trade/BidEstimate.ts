import type { Bid } from '../../model/Bid';
import type { Drop } from '../../model/Drop';
import type { EstimateReason } from './EstimateReason';

/** What a hand is worth in the trade, or as the final contract. */
export interface BidEstimate {
  /** None when the declarer had better give up. */
  readonly bid?: Bid;
  readonly reason: EstimateReason;
  readonly isGiveUp?: boolean;
  /** The drop that goes with the contract of a bot that sees all cards. */
  readonly cheatDrop?: Drop;
}
