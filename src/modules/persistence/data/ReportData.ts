import type { ValueOf } from '../../../common/json/JsonType';
import { int, text } from '../../../common/json/kinds';
import { optional, record } from '../../../common/json/record';
import { AnalyticsData } from '../../analytics/AnalyticsData';
import { AdsAnalyticsData } from './AdsAnalyticsData';
import { GameStateData } from './GameStateData';
import { SettingsData } from './SettingsData';

/** A user's report about a problem, with everything that may help to find its cause. */
export const ReportData = record({
  game: GameStateData,
  settings: SettingsData,
  adsData: optional(AdsAnalyticsData),
  analytics: optional(AnalyticsData),
  currentScreen: optional(text),
  /** The user's description of the problem. */
  description: optional(text),
  /** The latest part of the app's log. */
  log: optional(text),
  /** The path under which the server stores the report. */
  name: optional(text),
  userAgent: optional(text),
  // Only reports about an online table have `player` and `table`. The table's convention is in `game`.
  player: optional(record({ id: int, username: text })),
  table: optional(record({ id: text, league: text, gameSpecials: int, longMissingMargin: int })),
});
export type ReportData = ValueOf<typeof ReportData>;
