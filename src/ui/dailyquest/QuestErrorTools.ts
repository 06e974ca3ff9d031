import type { AppError } from '../../core/utils/AppError';
import { LanguageTranslations, type TextKey } from '../../modules/locale/LanguageTranslations';
import * as TextUtils from '../../modules/locale/TextUtils';

/** The request that has failed. */
type QuestRequest = 'SOLUTION' | 'NEW_QUEST' | 'QUEST_LIST' | 'LEADERS';

interface ErrorTexts {
  readonly title: string;
  readonly text: string;
}

/** Codes for a server that can't be reached: no answer in time, no connection, or the server is down. */
const UNREACHABLE = [408, 502, 503];

/** The alert to show after a failed request. */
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
