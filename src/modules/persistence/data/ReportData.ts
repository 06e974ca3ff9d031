import type { ValueOf } from '../../../common/json/JsonType';
import { int, text } from '../../../common/json/kinds';
import { optional, record } from '../../../common/json/record';
import { AnalyticsData } from '../../analytics/AnalyticsData';
import { AdsAnalyticsData } from './AdsAnalyticsData';
import { GameStateData } from './GameStateData';
import { SettingsData } from './SettingsData';

/** What a problem report tells. */
export const ReportData = record({
  game: GameStateData,
  settings: SettingsData,
  adsData: optional(AdsAnalyticsData),
  analytics: optional(AnalyticsData),
  currentScreen: optional(text),
  /** In the user's words. */
  description: optional(text),
  /** The traces of this run. */
  log: optional(text),
  /** Under which it is filed. */
  name: optional(text),
  userAgent: optional(text),
  /** Who reports from an online table, and from which. Its rules are those of the game. */
  player: optional(record({ id: int, username: text })),
  table: optional(record({ id: text, league: text, gameSpecials: int, longMissingMargin: int })),
});
export type ReportData = ValueOf<typeof ReportData>;
