import { Config } from '../../common/Config';
import { noop } from '../../core/utils/CallbackUtils';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import { logEvent } from '../../platform/eventLog';
import { openMail } from '../../platform/mail';
import type { AlertConfig } from '../overlay/AlertConfig';

let toast: (text: string) => void = noop;

/** Shows a notice. For code without access to `ToastContext`. Does nothing before `setToast` is called. */
export const showToast = (text: string): void => toast(text);

export function setToast(next: (text: string) => void): void {
  toast = next;
}

export interface Letter {
  readonly subject: string;
  readonly body: string;
}

/**
 * Asks whether the user wants to write an e-mail to the support, if there is an address for it. The mail
 * program opens when they tap the button, because browsers require a tap for that.
 */
export function offerMail(alert: (config: AlertConfig) => void, letter: Letter): void {
  const to = Config.SUPPORT_EMAIL;
  if (to === undefined) return;
  const texts = LanguageTranslations;
  alert({
    title: texts.REPORT_ACTION_SHEET_TITLE_LABEL,
    text: texts.REPORT_ACTION_SHEET_MESSAGE_LABEL,
    cancelButton: {
      label: texts.REPORT_ACTION_SHEET_CANCEL_LABEL,
      callback: () => logEvent('email_cancel', {}),
    },
    okButton: {
      label: texts.REPORT_ACTION_SHEET_DEFAULT_LABEL,
      callback: () => {
        try {
          openMail({ to, ...letter });
          logEvent('email_sent', { app: 'default' });
        } catch {
          logEvent('email_error', {});
          showToast(texts.REPORT_ACTION_SHEET_ERROR);
        }
      },
    },
  });
}
