import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import type { AlertConfig } from '../overlay/AlertConfig';

const texts = LanguageTranslations;

/** Asks the user whether to continue the unfinished game or to start a new one. */
export const continueOrNew = (onContinue: () => void, onNew: () => void): AlertConfig => ({
  title: texts.ALERT_NEW_GAME_HEADER,
  text: texts.ALERT_NEW_GAME_TEXT,
  cancelButton: { label: texts.ALERT_NEW_GAME_BUTTON_NEW, callback: onNew },
  okButton: { label: texts.BUTTON_CONTINUE, callback: onContinue },
  androidCloseOnBack: true,
});

/** Reminds the user before a game that special deals are chosen in the settings. */
export const specialDeals = (onContinue: () => void): AlertConfig => ({
  title: texts.ALERT_NEW_GAME_SPECIALS_HEADER,
  text: texts.ALERT_NEW_GAME_SPECIALS_TEXT,
  okButton: { label: texts.BUTTON_CONTINUE, callback: onContinue },
  androidCloseOnBack: true,
});

export const gameFailed = (): AlertConfig => ({
  title: texts.ALERT_GAME_FAILED_HEADER,
  text: texts.ALERT_GAME_FAILED_TEXT,
  okButton: { label: texts.BUTTON_OK },
});

export const notSaved = (): AlertConfig => ({
  title: texts.ALERT_NOT_SAVED_HEADER,
  text: texts.ALERT_NOT_SAVED_TEXT,
  okButton: { label: texts.BUTTON_OK },
});

/**
 * Tells the user that the storage can't be read. They can try again, or start a new game although there may
 * be a saved one.
 */
export const storeFailed = (onRetry: () => void, onNew: () => void): AlertConfig => ({
  title: texts.ALERT_STORE_FAILED_HEADER,
  text: texts.ALERT_STORE_FAILED_TEXT,
  cancelButton: { label: texts.ALERT_NEW_GAME_BUTTON_NEW, callback: onNew },
  okButton: { label: texts.BUTTON_TRY_AGAIN, callback: onRetry },
  androidCloseOnBack: true,
});
