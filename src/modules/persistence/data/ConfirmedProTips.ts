import type { ValueOf } from '../../../common/json/JsonType';
import { list, oneOf, text } from '../../../common/json/kinds';

export const ProTipID = oneOf(text, [
  'SettingsSpecialDeals',
  'MultiplayerIntro',
  'DailyQuestIntro',
  'DailyQuestJustCompletedInfo',
  'DailyQuestResult',
]);
export type ProTipID = ValueOf<typeof ProTipID>;

/** The tips that the user has already seen. They aren't shown again. */
export const ConfirmedProTips = list(ProTipID);
