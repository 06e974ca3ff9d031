import type { ValueOf } from '../../../common/json/JsonType';
import { int } from '../../../common/json/kinds';
import { record } from '../../../common/json/record';

/** Counts of rewarded advertisements: those for energy, and those for a spin of the wheel. */
export const AdsAnalyticsData = record({
  /** The most earned in one run. */
  energySessionMax: int,
  energyTotal: int,
  /** Closed or failed before the reward. */
  energyWastedTotal: int,
  /** Runs in which any reward was earned. */
  numAdsUsed: int,
  wheelSessionMax: int,
  wheelTotal: int,
  wheelWastedTotal: int,
});
export type AdsAnalyticsData = ValueOf<typeof AdsAnalyticsData>;
