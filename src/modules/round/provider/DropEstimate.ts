import type { Drop } from '../../../core/model/Drop';
import type { BidEstimate } from '../../../core/service/trade/BidEstimate';

/** What to lay away for the contract to come. */
export interface DropEstimate {
  readonly bidEstimation: BidEstimate;
  /** Every possible drop, best first; none when the declarer had better give up. */
  readonly drop?: readonly Drop[];
  /** Those worth a thought, best first. */
  readonly dropFiltered?: readonly Drop[];
}
