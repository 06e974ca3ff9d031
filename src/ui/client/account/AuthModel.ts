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

/** How hard a password is to guess. */
type PassLevel = 'INVALID' | 'WEAK' | 'MEDIUM' | 'STRONG';

const STRONG = /^(?=.*[a-z])(?=.*[A-Z])(?=.*[0-9])(?=.*[!@#$%^&*])(?=.{8,})/;
const MEDIUM = /^(((?=.*[a-z])(?=.*[A-Z]))|((?=.*[a-z])(?=.*[0-9]))|((?=.*[A-Z])(?=.*[0-9])))(?=.{6,})/;

/** How long the server may take, in ms. */
const TIMEOUT = 4000;

/** No server answers it: the browser keeps no data. */
const NOT_STORED = 507;

const texts = LanguageTranslations;

/** The form with which a user signs in or opens an account, and the token that he gets for it. */
export class AuthModel {
  readonly #dependencies: AuthDependencies;
  @observableRef accessor username = '';
  @observableRef accessor pass = '';
  @observableRef accessor email = '';
  /** The lines under the fields tell what is wrong. */
  @observableRef accessor showError = false;
  /** What the server has refused the last form for. */
  @observableRef private accessor refusal: AppError | undefined;
  @observableRef accessor isLoading = false;
  /** The user has an account. */
  @observableRef accessor isLogin = false;
  /** The server no longer takes the session that the user had. */
  @observableRef accessor isSessionEnded = false;
  /** Who invites the user to which table. */
  @observableRef accessor invitation: string | undefined;
  /** Of the session; null while nobody is signed in. */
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

  /** The user goes on writing. */
  readonly onFocus = action((): void => {
    this.showError = false;
    this.refusal = undefined;
  });

  readonly toggleLoginMode = action((): void => {
    this.onFocus();
    this.isLogin = !this.isLogin;
  });

  /** Nobody is signed in. Whose session has ended has an account. */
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

  /** One form at a time, however often the user presses. */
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

  /** Where it fails, an account would be made that nobody could enter. */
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

  /** The token is in the store before anybody sends a request in its name. */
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

/** What the server's refusal says about each field. */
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
