import { action, observableRef } from 'mobx';
import type { AppError } from '../../../core/utils/AppError';
import { LanguageTranslations } from '../../../modules/locale/LanguageTranslations';
import * as TextUtils from '../../../modules/locale/TextUtils';
import type { DataApi } from '../../api/ApiProxy';
import { explainTrouble } from './explainTrouble';

/** The state of the request for a new password. */
type ResetStatus =
  | { readonly type: 'READY' | 'SENDING' }
  | { readonly type: 'DONE'; readonly isMailed: boolean }
  | { readonly type: 'ERROR'; readonly code: number }
  /** A link was sent a short while ago. The user has to wait this many seconds for another one. */
  | { readonly type: 'NOT_SENT'; readonly wait: number };

interface PasswordResetDependencies {
  readonly askReset: DataApi['password']['askReset'];
  readonly close: () => void;
}

const texts = LanguageTranslations;

/** The form for users who have forgotten their password. It requests a link to set a new one. */
export class PasswordResetModel {
  readonly #dependencies: PasswordResetDependencies;
  @observableRef accessor username = '';
  @observableRef accessor email = '';
  @observableRef private accessor status: ResetStatus = { type: 'READY' };

  constructor(dependencies: PasswordResetDependencies) {
    this.#dependencies = dependencies;
  }

  get statusText(): string {
    const { status } = this;
    switch (status.type) {
      case 'READY':
        return texts.PASSWORD_RESET_STATUS_READY_TEXT;
      case 'SENDING':
        return texts.PASSWORD_RESET_STATUS_SENDING;
      case 'DONE':
        return status.isMailed ? texts.PASSWORD_RESET_STATUS_DONE : texts.PASSWORD_RESET_STATUS_NOT_MAILED;
      case 'NOT_SENT': {
        const timeToExpire = printMinutes(status.wait);
        return fail(TextUtils.interpolate(texts.PASSWORD_RESET_STATUS_NOT_SENT, { timeToExpire }));
      }
    }
    return fail(status.code === 404 ? texts.PASSWORD_RESET_ERROR_404 : explainTrouble(status.code));
  }

  /** The button of the form: it sends the request or, once that is done, closes the form. */
  get button(): { readonly label: string; readonly isAction: boolean; readonly callback: () => void } {
    const { type } = this.status;
    if (type === 'DONE')
      return { label: texts.BUTTON_CLOSE, isAction: false, callback: this.#dependencies.close };
    return { label: texts.BUTTON_SEND, isAction: type !== 'SENDING', callback: () => void this.send() };
  }

  readonly setUsername = action((text: string): void => {
    this.username = text;
  });

  readonly setEmail = action((text: string): void => {
    this.email = text;
  });

  /** Prepares the form. Fills its empty fields with what the user has typed into the sign-in form. */
  readonly open = action((known: { readonly username: string; readonly email: string }): void => {
    this.username ||= known.username;
    this.email ||= known.email;
    this.status = { type: 'READY' };
  });

  /** Clears the fields, so that the next user of this device doesn't see the e-mail address. */
  readonly forget = action((): void => {
    this.username = '';
    this.email = '';
  });

  readonly send = async (): Promise<void> => {
    if (this.status.type === 'SENDING') return;
    this.#setStatus({ type: 'SENDING' });
    const { username, email } = this;
    try {
      const {
        isSent,
        timeToExpire,
        isMailed = true,
      } = await this.#dependencies.askReset({
        username: username.trim(),
        email: email.trim(),
      });
      this.#setStatus(isSent ? { type: 'DONE', isMailed } : { type: 'NOT_SENT', wait: timeToExpire });
    } catch (error) {
      this.#setStatus({ type: 'ERROR', code: (error as AppError).code });
    }
  };

  @action #setStatus(status: ResetStatus): void {
    this.status = status;
  }
}

const fail = (error: string): string => TextUtils.interpolate(texts.PASSWORD_RESET_STATUS_ERROR, { error });

/** Writes a time as minutes and seconds, even if it is longer than an hour: 02:05, 62:05. */
const printMinutes = (seconds: number): string =>
  [Math.trunc(seconds / 60), seconds % 60].map((part) => String(part).padStart(2, '0')).join(':');
