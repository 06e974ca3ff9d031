import { action, observableRef } from 'mobx';
import { isEmailValid, isNameValid, isPasswordValid } from '../../../common/accountRules';
import { IS_TAKEN, type TakenField } from '../../../common/refusals';
import { AppError } from '../../../core/utils/AppError';
import { withTimeout } from '../../../core/utils/PromiseUtils';
import { LanguageTranslations } from '../../../modules/locale/LanguageTranslations';
import type { StorageApi } from '../../../modules/persistence/StorageApi';
import { logEvent } from '../../../platform/eventLog';
import type { DataApi } from '../../api/ApiProxy';
import { wrapThrobber } from '../../utils/ThrobberUtils';
import { explainTrouble } from './explainTrouble';

interface AuthDependencies {
  readonly auth: Pick<DataApi['auth'], 'login' | 'signup'>;
  readonly storageTokenApi: StorageApi<string>;
}

/** How strong a password is, or `INVALID` if the server wouldn't accept it. */
type PassLevel = 'INVALID' | 'WEAK' | 'MEDIUM' | 'STRONG';

const STRONG = /^(?=.*[a-z])(?=.*[A-Z])(?=.*[0-9])(?=.*[!@#$%^&*])(?=.{8,})/;
const MEDIUM = /^(((?=.*[a-z])(?=.*[A-Z]))|((?=.*[a-z])(?=.*[0-9]))|((?=.*[A-Z])(?=.*[0-9])))(?=.{6,})/;

/** How long to wait for an answer of the server, in ms. */
const TIMEOUT = 4000;

/** Error code if the browser can't store the session token. The server never refuses a sign-in with it. */
const NOT_STORED = 507;

const texts = LanguageTranslations;

/** The form to sign in or sign up, and the session token that the user gets for it. */
export class AuthModel {
  readonly #dependencies: AuthDependencies;
  @observableRef accessor username = '';
  @observableRef accessor pass = '';
  @observableRef accessor email = '';
  /** Whether errors are shown below the fields of the form. */
  @observableRef accessor showError = false;
  /** Why the last attempt to sign in or up has failed. */
  @observableRef private accessor refusal: AppError | undefined;
  @observableRef accessor isLoading = false;
  /** Whether the form is for signing in, and not for creating an account. */
  @observableRef accessor isLogin = false;
  /** Whether the user has to sign in because their session has expired. */
  @observableRef accessor isSessionEnded = false;
  /** A text about the invitation that the user is following, shown above the form. */
  @observableRef accessor invitation: string | undefined;
  /** The session token, or `null` if nobody is signed in. */
  @observableRef accessor token: string | null = null;

  constructor(dependencies: AuthDependencies) {
    this.#dependencies = dependencies;
  }

  get isUsernameValid(): boolean {
    return isNameValid(this.username);
  }

  get isEmailValid(): boolean {
    return isEmailValid(this.email);
  }

  get passLevel(): PassLevel {
    const { pass } = this;
    if (!isPasswordValid(pass)) return 'INVALID';
    if (STRONG.test(pass)) return 'STRONG';
    return MEDIUM.test(pass) ? 'MEDIUM' : 'WEAK';
  }

  get usernameError(): string | undefined {
    if (!this.showError) return undefined;
    const refused = this.refusal && explainRefusal(this.refusal).username;
    if (refused || this.isUsernameValid) return refused;
    return this.username.includes(' ') ? texts.AUTH_ERROR_USERNAME_SPACE : texts.AUTH_ERROR_USERNAME;
  }

  get emailError(): string | undefined {
    if (!this.showError) return undefined;
    const refused = this.refusal && explainRefusal(this.refusal).email;
    return refused || this.isEmailValid ? refused : texts.AUTH_ERROR_EMAIL;
  }

  get passwordError(): string | undefined {
    return this.showError && this.passLevel === 'INVALID' ? texts.AUTH_ERROR_PASSWORD : undefined;
  }

  get passLevelLabel(): string | undefined {
    const { passLevel, isLogin } = this;
    return isLogin || passLevel === 'INVALID' ? undefined : texts[`AUTH_PASSWORD_${passLevel}`];
  }

  readonly onUsername = action((text: string): void => {
    this.username = text;
  });

  readonly onPass = action((text: string): void => {
    this.pass = text;
  });

  readonly onEmail = action((text: string): void => {
    this.email = text;
  });

  /** Hides the errors in the form as soon as the user returns to a field. */
  readonly onFocus = action((): void => {
    this.showError = false;
    this.refusal = undefined;
  });

  readonly toggleLoginMode = action((): void => {
    this.onFocus();
    this.isLogin = !this.isLogin;
  });

  /**
   * Prepares the form. Users whose session has expired are asked to sign in, because they already have an
   * account.
   */
  readonly open = action((isSessionEnded: boolean): void => {
    this.token = null;
    this.isSessionEnded = isSessionEnded;
    if (isSessionEnded) this.isLogin = true;
  });

  readonly setInvitation = action((text: string | undefined): void => {
    this.invitation = text;
  });

  readonly setToken = action((token: string | null): void => {
    this.token = token;
  });

  readonly setRemoteError = action((failure: AppError): void => {
    this.refusal = failure;
    this.showError = true;
  });

  readonly reset = action((): void => {
    this.username = '';
    this.pass = '';
    this.email = '';
    this.onFocus();
    this.token = null;
  });

  readonly onLogin = (): Promise<void> =>
    this.#submit(this.isUsernameValid, async () => {
      await this.#tryStore();
      await this.#processLogin();
      logEvent('login', { method: 'app' });
    });

  readonly onSignup = (): Promise<void> =>
    this.#submit(this.isUsernameValid && this.isEmailValid, async () => {
      await this.#tryStore();
      const { username, pass, email } = this;
      const account = { username: username.trim(), pass, email: email.trim() };
      await wrapThrobber(this.#dependencies.auth.signup(account), TIMEOUT);
      await this.#processLogin();
      logEvent('sign_up', { method: 'app' });
    });

  /** Sends the form if its fields are valid. Does nothing while it is already being sent. */
  async #submit(isValid: boolean, send: () => Promise<void>): Promise<void> {
    if (this.isLoading) return;
    if (!isValid || this.passLevel === 'INVALID') {
      this.#setShowError();
      return;
    }
    this.onFocus();
    this.#setLoading(true);
    try {
      await send();
    } catch (error) {
      const { code, message } = error as AppError;
      console.warn('WARN: signing in or up failed', code, message);
      this.setRemoteError(error as AppError);
    } finally {
      this.#setLoading(false);
    }
  }

  /** Checks that the browser can store a token. Otherwise the user couldn't sign in to a new account. */
  async #tryStore(): Promise<void> {
    const { storageTokenApi } = this.#dependencies;
    const old = await storageTokenApi.get().catch(() => null);
    await this.#store(old ?? 'none');
    if (old === null) await this.#store(null);
  }

  #store(token: string | null): Promise<void> {
    return this.#dependencies.storageTokenApi.set(token).catch((error: AppError) => {
      throw new AppError(NOT_STORED, error.message);
    });
  }

  /** Signs in. The token is stored first, because each request to the data server reads it from there. */
  async #processLogin(): Promise<void> {
    const { auth } = this.#dependencies;
    const account = { username: this.username.trim(), pass: this.pass };
    const { token } = await withTimeout(auth.login(account), TIMEOUT);
    await this.#store(token);
    this.setToken(token);
  }

  @action #setShowError(): void {
    this.showError = true;
  }

  @action #setLoading(isLoading: boolean): void {
    this.isLoading = isLoading;
  }
}

/** Finds the text to show below each field after signing in or up has failed. */
function explainRefusal({ code, message }: AppError): {
  readonly username?: string;
  readonly email?: string;
} {
  const tells = (word: string) => message.includes(word);
  switch (code) {
    case 401:
      return { username: tells('profanity') ? texts.AUTH_ERROR_401_PROFANITY : texts.AUTH_ERROR_401 };
    case 403: {
      const isTaken = (field: TakenField) => tells(IS_TAKEN) && tells(field);
      const username = isTaken('username') ? texts.AUTH_ERROR_403_USERNAME : undefined;
      const email = isTaken('email') ? texts.AUTH_ERROR_403_EMAIL : undefined;
      return username || email ? { username, email } : { username: texts.AUTH_ERROR_403_UNKNOWN };
    }
    case 404:
      return { username: texts.AUTH_ERROR_401 };
    case NOT_STORED:
      return { username: texts.AUTH_ERROR_STORE };
    default:
      return { username: explainTrouble(code) };
  }
}
