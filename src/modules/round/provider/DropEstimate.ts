import type { Drop } from '../../../core/model/Drop';
import type { BidEstimate } from '../../../core/service/trade/BidEstimate';

/** Which cards the declarer should drop, and for which contract. */
export interface DropEstimate {
  readonly bidEstimation: BidEstimate;
  /** The possible drops, best first. `undefined` if the declarer should give up. */
  readonly drop?: readonly Drop[];
  /** Only the drops that are worth considering, best first. Bots take the first one. */
  readonly dropFiltered?: readonly Drop[];
}
