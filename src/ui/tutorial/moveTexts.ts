import type { Card } from '../../core/model/Card';
import { LanguageTranslations, type TextKey } from '../../modules/locale/LanguageTranslations';

const isText = (key: string): key is TextKey => key in LanguageTranslations;

/** What the mentor says while the user should play this card. */
export function moveText(card: Card): TextKey {
  const key = `TUTORIAL_FLOW_BASIC_MOVE_CONDITIONAL_${card}`;
  return isText(key) ? key : 'TUTORIAL_FLOW_BASIC_MOVE_CONDITIONAL_DEFAULT';
}

/**
 * What the mentor says about a trick after the user has played this card. `undefined` if there is no text.
 */
export function trickText(card: Card): TextKey | undefined {
  const key = `TUTORIAL_FLOW_BASIC_MOVE_CONDITIONAL_${card}_COMPLETE`;
  return isText(key) ? key : undefined;
}
