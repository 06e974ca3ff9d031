import type { ValueOf } from '../../common/json/JsonType';
import { bool, date, int, nullable } from '../../common/json/kinds';
import { record } from '../../common/json/record';

/** How the app has been used on this device. */
export const AnalyticsData = record({
  /** The user agreed to rate the app. */
  feedbackAccepted: bool,
  feedbackDeclinedDate: nullable(date),
  feedbackTimesDeclined: int,
  /** When the app was last left. */
  lastStarted: date,
  numGamesFinishedMultiplayer: int,
  numGamesFinishedSingle: int,
  numGamesStartedMultiplayer: int,
  numGamesStartedSingle: int,
  /** How often in a row the app was started soon after it had last been left. */
  numsAppRecentlyStarted: int,
  numsAppStarted: int,
});
export type AnalyticsData = ValueOf<typeof AnalyticsData>;
