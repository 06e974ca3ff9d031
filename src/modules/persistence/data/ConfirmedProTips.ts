import type { ValueOf } from '../json/JsonType';
import { list, oneOf, text } from '../json/kinds';

export const ProTipID = oneOf(text, [
  'SettingsSpecialDeals',
  'MultiplayerIntro',
  'DailyQuestIntro',
  'DailyQuestJustCompletedInfo',
  'DailyQuestResult',
]);
export type ProTipID = ValueOf<typeof ProTipID>;

/** The tips that have been shown and are not shown again. */
export const ConfirmedProTips = list(ProTipID);
