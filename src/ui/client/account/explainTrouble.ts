import { LanguageTranslations } from '../../../modules/locale/LanguageTranslations';
import * as TextUtils from '../../../modules/locale/TextUtils';

const texts = LanguageTranslations;

/** Explains a failure that has nothing to do with what the user has entered in a form. */
export function explainTrouble(code: number): string {
  switch (code) {
    case 408:
    case 503:
      return texts.AUTH_ERROR_408;
    case 429:
      return texts.AUTH_ERROR_429;
    case 502:
      return texts.AUTH_ERROR_502;
    default:
      return TextUtils.interpolate(texts.AUTH_ERROR_UNKNOWN, { code });
  }
}
