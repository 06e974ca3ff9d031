import { prettyPrintList } from '../../core/utils/LangUtils';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import * as TextUtils from '../../modules/locale/TextUtils';
import type { IllegalMove } from '../../modules/round/IllegalMove';

/** Says which cards the user may play instead of the illegal one. */
export const illegalMoveText = ({ availableMoves }: IllegalMove): string =>
  TextUtils.interpolate(LanguageTranslations.TUTORIAL_ILLEGAL_MOVE, {
    cards: prettyPrintList(availableMoves).trim(),
  });
