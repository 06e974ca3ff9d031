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
  /** How many times in a row the user has come back to the app soon after leaving it. */
  numsAppRecentlyStarted: int,
  numsAppStarted: int,
});
export type AnalyticsData = ValueOf<typeof AnalyticsData>;
