import type { Drop } from '../model/Drop';
import type { BidEstimate } from './trade/BidEstimate';

/** What to drop for which contract; without drops when the declarer had better give up. */
export interface DropEstimate {
  readonly bidEstimation: BidEstimate;
  /** Every drop, best first. */
  readonly drop?: readonly Drop[];
  /** Those worth a thought, best first. */
  readonly dropFiltered?: readonly Drop[];
}
