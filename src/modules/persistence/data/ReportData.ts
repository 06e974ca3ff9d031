import { AnalyticsData } from '../../analytics/AnalyticsData';
import type { ValueOf } from '../json/JsonType';
import { text } from '../json/kinds';
import { optional, record } from '../json/record';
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
});
export type ReportData = ValueOf<typeof ReportData>;
