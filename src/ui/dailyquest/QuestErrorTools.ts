import type { AppError } from '../../core/utils/AppError';
import { LanguageTranslations, type TextKey } from '../../modules/locale/LanguageTranslations';
import * as TextUtils from '../../modules/locale/TextUtils';

/** What could not be done. */
type QuestRequest = 'SOLUTION' | 'NEW_QUEST' | 'QUEST_LIST' | 'LEADERS';

interface ErrorTexts {
  readonly title: string;
  readonly text: string;
}

/** No answer in time, one of whatever stands before the server, or none. */
const UNREACHABLE = [408, 502, 503];

/** How a failed request is told. */
export function toAlertConfig(error: AppError, request?: QuestRequest): ErrorTexts {
  const [header, text] = findKeys(error.code, request);
  return {
    title: LanguageTranslations[header],
    text: TextUtils.interpolate(LanguageTranslations[text], { error: error.message }),
  };
}

function findKeys(code: number, request?: QuestRequest): readonly [TextKey, TextKey] {
  if (code === 404 && request === 'NEW_QUEST') {
    return ['DQ_ERROR_404_NO_QUESTS_TO_SERVE_HEADER', 'DQ_ERROR_404_NO_QUESTS_TO_SERVE_TEXT'];
  }
  if (!UNREACHABLE.includes(code)) return ['DQ_ERROR_GENERIC_HEADER', 'DQ_ERROR_GENERIC_TEXT'];
  switch (request) {
    case 'SOLUTION':
      return ['DQ_ERROR_502_SOLUTION_HEADER', 'DQ_ERROR_502_SOLUTION_TEXT'];
    case 'QUEST_LIST':
      return ['DQ_ERROR_502_GENERIC_HEADER', 'DQ_ERROR_502_QUEST_LIST_TEXT'];
    case 'LEADERS':
      return ['DQ_ERROR_502_GENERIC_HEADER', 'DQ_ERROR_502_LEADERS_LIST_TEXT'];
    default:
      return ['DQ_ERROR_502_GENERIC_HEADER', 'DQ_ERROR_502_GENERIC_TEXT'];
  }
}
