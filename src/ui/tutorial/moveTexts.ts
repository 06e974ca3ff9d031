import type { Card } from '../../core/model/Card';
import { LanguageTranslations, type TextKey } from '../../modules/locale/LanguageTranslations';

const isText = (key: string): key is TextKey => key in LanguageTranslations;

/** What is said while the card is to be played. */
export function moveText(card: Card): TextKey {
  const key = `TUTORIAL_FLOW_BASIC_MOVE_CONDITIONAL_${card}`;
  return isText(key) ? key : 'TUTORIAL_FLOW_BASIC_MOVE_CONDITIONAL_DEFAULT';
}

/** What is said of the trick that it was played to, if anything. */
export function trickText(card: Card): TextKey | undefined {
  const key = `TUTORIAL_FLOW_BASIC_MOVE_CONDITIONAL_${card}_COMPLETE`;
  return isText(key) ? key : undefined;
}
