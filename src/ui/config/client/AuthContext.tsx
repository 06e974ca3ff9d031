import { action, observableRef, reaction } from 'mobx';
import type { UserProfileData } from '../../../common/data/AccountData';
import { AppError } from '../../../core/utils/AppError';
import { noop } from '../../../core/utils/CallbackUtils';
import { LanguageTranslations } from '../../../modules/locale/LanguageTranslations';
import { readPatiently } from '../../../modules/persistence/readPatiently';
import type { StorageApi } from '../../../modules/persistence/StorageApi';
import { join } from '../../../modules/utils/join';
import { once } from '../../../modules/utils/once';
import type { DataApi } from '../../api/ApiProxy';
import { isSessionRefused } from '../../api/isSessionRefused';
import { AuthModel } from '../../client/account/AuthModel';
import { AuthOverlay } from '../../client/account/AuthOverlay';
import { EndedSessions } from '../../client/account/EndedSessions';
import { PasswordResetModel } from '../../client/account/PasswordResetModel';
import { PasswordResetOverlay } from '../../client/account/PasswordResetOverlay';
import type { DisplayModel } from '../../display/DisplayModel';
import type { NetworkModel } from '../../feature/NetworkModel';
import type { OverlayContext } from '../OverlayContext';
import type { ToastContext } from '../ToastContext';

interface AuthContextDependencies extends Pick<OverlayContext, 'alert'>, Pick<NetworkModel, 'isConnected'> {
  readonly api: Pick<DataApi, 'auth' | 'password' | 'user'>;
  /** Stores the session token, encrypted. */
  readonly storageTokenApi: StorageApi<string>;
  /**
   * Stores the tokens of sessions that the user has ended, encrypted, until the server has heard about it.
   */
  readonly storageEndedApi: StorageApi<string>;
  readonly displayModel: Pick<DisplayModel, 'isKeyboardOpen'>;
  readonly showOverlay: OverlayContext['overlay'];
  readonly dismissOverlay: OverlayContext['dismiss'];
  readonly showToast: ToastContext['simpleToast'];
}

const texts = LanguageTranslations;

/** Finds out who the user is: from the stored session, or with a form to sign in. */
export class AuthContext {
  readonly dependencies: AuthContextDependencies;
  readonly #ended: EndedSessions;
  #signIn: Promise<UserProfileData> | undefined;
  /** Whether the app has already looked for a stored session. */
  @observableRef accessor isSessionKnown = false;

  constructor(dependencies: AuthContextDependencies) {
    this.dependencies = dependencies;
    this.#ended = new EndedSessions(join({ logout: dependencies.api.auth.logout }, dependencies));
    this.tryAuth().catch(noop).finally(this.#setSessionKnown);
  }

  readonly #setSessionKnown = action((): void => {
    this.isSessionKnown = true;
  });

  @once get model(): AuthModel {
    const { api, storageTokenApi } = this.dependencies;
    return new AuthModel({ auth: api.auth, storageTokenApi });
  }

  @once get passwordResetModel(): PasswordResetModel {
    const { api, dismissOverlay: close } = this.dependencies;
    return new PasswordResetModel({ askReset: api.password.askReset, close });
  }

  /** The session token, or `null` while nobody is signed in. */
  get token(): string | null {
    return this.model.token;
  }

  /**
   * Returns the record of the signed-in user. If there is no valid session, asks the user to sign in. Several
   * calls at the same time get the same answer.
   */
  readonly auth = (): Promise<UserProfileData> => {
    this.#signIn ??= this.#findUser().finally(() => {
      this.#signIn = undefined;
    });
    return this.#signIn;
  };

  async #findUser(): Promise<UserProfileData> {
    try {
      await this.tryAuth();
    } catch {
      return this.requestLoginForm(false);
    }
    try {
      return await this.#loadUser();
    } catch (error) {
      if (!isSessionRefused(error)) throw error;
      return this.requestLoginForm(true);
    }
  }

  /** Takes over the stored session, without asking the server. Rejects if there is none. */
  readonly tryAuth = async (): Promise<void> => {
    this.model.setToken(await readPatiently(this.dependencies.storageTokenApi));
  };

  /** Ends the session on this device, and on the server as soon as there is a connection. */
  readonly logout = async (): Promise<void> => {
    const { token, dependencies } = this;
    const { api, storageTokenApi } = dependencies;
    // This device should get no more notifications for the user.
    api.user.deleteNotificationToken().catch(noop);
    this.model.reset();
    this.passwordResetModel.forget();
    if (token !== null) await this.#ended.add(token);
    await storageTokenApi.set(null);
  };

  /**
   * Opens the form to sign in or to create an account. With `isSessionEnded` it explains that the last
   * session has ended. Rejects with 401 if the user closes the form.
   */
  requestLoginForm(isSessionEnded: boolean): Promise<UserProfileData> {
    if (!this.dependencies.isConnected) return Promise.reject(new AppError(502, 'Not connected to Internet'));
    const { model, dependencies } = this;
    const { showOverlay, dismissOverlay, showToast } = dependencies;
    model.open(isSessionEnded);
    return new Promise((resolve, reject) => {
      let isOpen = true;
      const end = () => {
        isOpen = false;
        stop();
      };
      const stop = reaction(
        () => model.token,
        async (token) => {
          if (token === null) return;
          try {
            const user = await this.#loadUser();
            // While the user's record was being loaded, they may have closed the form, or sent it a second
            // time.
            if (!isOpen) return;
            end();
            model.onPass('');
            resolve(user);
            showToast(texts.TOAST_LOGIN_SUCCESS);
            dismissOverlay();
          } catch (failure) {
            if (!isOpen) return;
            model.setToken(null);
            model.setRemoteError(failure as AppError);
          }
        },
      );
      showOverlay({
        id: 'OVERLAY_AUTH',
        get title() {
          return model.isLogin ? texts.HEADER_AUTH_LOGIN : texts.HEADER_AUTH_SIGNUP;
        },
        content: (
          <AuthOverlay
            form={model}
            display={dependencies.displayModel}
            onPasswordReset={this.onPasswordReset}
            onInfo={this.onInfo}
          />
        ),
        onClose: () => {
          end();
          // The password is cleared. Otherwise the next person who opens the form on this device could sign
          // in with it.
          model.onPass('');
          reject(new AppError(401, 'user cancel'));
        },
      });
    });
  }

  readonly onPasswordReset = (): void => {
    const { model, passwordResetModel } = this;
    passwordResetModel.open(model);
    this.dependencies.showOverlay({
      id: 'OVERLAY_PASSWORD_RESET',
      title: texts.HEADER_PASSWORD_RESET,
      content: <PasswordResetOverlay form={passwordResetModel} />,
    });
  };

  readonly onInfo = (text: string): void =>
    this.dependencies.alert({
      title: texts.INFO_SIGNUP_HEADER,
      text,
      okButton: { label: texts.BUTTON_CLOSE },
    });

  readonly #loadUser = (): Promise<UserProfileData> => this.dependencies.api.user.getUser();
}
