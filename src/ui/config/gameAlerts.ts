import { LanguageTranslations, type TextKey } from '../../modules/locale/LanguageTranslations';
import type { AlertButton, AlertConfig } from '../overlay/AlertConfig';

const button = (key: TextKey, callback: () => void = () => {}): AlertButton => ({
  get label() {
    return LanguageTranslations[key];
  },
  callback,
});

/** Its texts follow the language. */
const alert = (title: TextKey, text: TextKey, rest: Omit<AlertConfig, 'title' | 'text'>): AlertConfig => ({
  ...rest,
  get title() {
    return LanguageTranslations[title];
  },
  get text() {
    return LanguageTranslations[text];
  },
});

/** Asks a user with an unfinished game what "play" means. */
export const continueOrNew = (onContinue: () => void, onNew: () => void): AlertConfig =>
  alert('ALERT_NEW_GAME_HEADER', 'ALERT_NEW_GAME_TEXT', {
    cancelButton: button('ALERT_NEW_GAME_BUTTON_NEW', onNew),
    okButton: button('BUTTON_CONTINUE', onContinue),
    androidCloseOnBack: true,
  });

/** Reminds the user, before a game begins, that its deals are not left to chance. */
export const specialDeals = (onContinue: () => void): AlertConfig =>
  alert('ALERT_NEW_GAME_SPECIALS_HEADER', 'ALERT_NEW_GAME_SPECIALS_TEXT', {
    okButton: button('BUTTON_CONTINUE', onContinue),
    isSilentWhenDismissed: true,
  });

export const gameFailed = (): AlertConfig =>
  alert('ALERT_GAME_FAILED_HEADER', 'ALERT_GAME_FAILED_TEXT', { okButton: button('BUTTON_OK') });

export const notSaved = (): AlertConfig =>
  alert('ALERT_NOT_SAVED_HEADER', 'ALERT_NOT_SAVED_TEXT', { okButton: button('BUTTON_OK') });

/** Nobody knows what is stored: the user alone decides to give it up. */
export const storeFailed = (onRetry: () => void, onNew: () => void): AlertConfig =>
  alert('ALERT_STORE_FAILED_HEADER', 'ALERT_STORE_FAILED_TEXT', {
    cancelButton: button('ALERT_NEW_GAME_BUTTON_NEW', onNew),
    okButton: button('BUTTON_TRY_AGAIN', onRetry),
    androidCloseOnBack: true,
  });
