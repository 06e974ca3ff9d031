import type { ValueOf } from '../../../common/json/JsonType';
import { int } from '../../../common/json/kinds';
import { record } from '../../../common/json/record';

/**
 * Counts of advertisements that users watch to get energy or a spin of the wheel of fortune. A session lasts
 * from the start of the app until it is closed.
 */
export const AdsAnalyticsData = record({
  /** The largest number of energy rewards in one session. */
  energySessionMax: int,
  energyTotal: int,
  /** The number of advertisements that were closed or failed before the user earned energy. */
  energyWastedTotal: int,
  /** The number of sessions in which the user earned energy or a spin. */
  numAdsUsed: int,
  wheelSessionMax: int,
  wheelTotal: int,
  wheelWastedTotal: int,
});
export type AdsAnalyticsData = ValueOf<typeof AdsAnalyticsData>;
