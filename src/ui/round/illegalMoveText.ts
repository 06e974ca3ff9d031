import { prettyPrintList } from '../../core/utils/LangUtils';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import * as TextUtils from '../../modules/locale/TextUtils';
import type { IllegalMove } from '../../modules/round/IllegalMove';

/** Which cards may be played in place of this one. */
export const illegalMoveText = ({ availableMoves }: IllegalMove): string =>
  TextUtils.interpolate(LanguageTranslations.TUTORIAL_ILLEGAL_MOVE, {
    cards: prettyPrintList(availableMoves).trim(),
  });
