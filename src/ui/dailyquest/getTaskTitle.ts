import { famousName } from '../../common/data/famousTasks';
import type { QuestDifficulty } from '../../common/data/QuestData';
import { LanguageTranslations, type TextKey } from '../../modules/locale/LanguageTranslations';
import * as TextUtils from '../../modules/locale/TextUtils';

const texts = LanguageTranslations;

const DIFFICULTIES: Readonly<Record<QuestDifficulty, TextKey>> = {
  3: 'DQ_INFO_DIFFICULTY_EASY',
  2.25: 'DQ_INFO_DIFFICULTY_MEDIUM',
  1.5: 'DQ_INFO_DIFFICULTY_HARD',
  0: 'DQ_INFO_DIFFICULTY_UNKNOWN',
};

/** A title with the number or the name of a quest's deal, and its difficulty. */
export function getTaskTitle(taskId: number, difficulty: QuestDifficulty = 0): string {
  const name = famousName(taskId);
  const header: TextKey = name ? `DQ_INFO_ALERT_${name}_HEADER` : 'DQ_INFO_ALERT_HEADER';
  return TextUtils.interpolate(texts[header], { id: taskId, difficulty: texts[DIFFICULTIES[difficulty]] });
}
