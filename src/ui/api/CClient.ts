import { when } from 'mobx';
import { Config } from '../../common/Config';
import { AppError } from '../../core/utils/AppError';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import type { StorageApi } from '../../modules/persistence/StorageApi';
import { deviceId, release } from '../../platform/deviceInfo';
import { type HttpAnswer, sendRequest, setCookie } from '../../platform/http';
import { httpAddress } from './addresses';

export interface CClientDependencies {
  /** The session's token, read anew for each request. */
  readonly storageTokenApi: Pick<StorageApi<string>, 'get'>;
  /** A request waits until there is one. */
  readonly data_host: string | undefined;
}

/** Sends requests to the data server, in the name of whoever is signed in at that moment. */
export class CClient {
  readonly dependencies: CClientDependencies;

  constructor(dependencies: CClientDependencies) {
    this.dependencies = dependencies;
  }

  /** Rejects with 502 when the server is not reached. There is no limit of time: the callers have theirs. */
  request = async (
    path: string,
    headers: Readonly<Record<string, string>>,
    body?: string,
  ): Promise<HttpAnswer> => {
    const common = getHeaders();
    const [token, host] = await Promise.all([this.#readToken(), this.#resolveHost()]);
    try {
      return await sendRequest({
        method: 'POST',
        url: httpAddress(host, path),
        headers: { ...headers, ...common },
        session: { name: Config.HEADER_SESSION, value: token },
        body,
      });
    } catch (error) {
      throw new AppError(502, error instanceof Error ? error.message : String(error));
    } finally {
      void this.#forgetSession();
    }
  };

  /** Who has signed out leaves no cookie. The last request in the old name has been sent with it. */
  async #forgetSession(): Promise<void> {
    if ((await this.#readToken()) === '') setCookie({ name: Config.HEADER_SESSION, value: '' });
  }

  #readToken(): Promise<string> {
    return this.dependencies.storageTokenApi.get().catch(() => '');
  }

  async #resolveHost(): Promise<string> {
    await when(() => this.dependencies.data_host !== undefined);
    return this.dependencies.data_host!;
  }
}

const getHeaders = (): Readonly<Record<string, string>> => ({
  'content-type': 'application/json',
  [Config.HEADER_ACCEPT_LANGUAGE]: LanguageTranslations.locale,
  [Config.HEADER_DEVICE]: deviceId(),
  [Config.HEADER_VERSION]: `${release()} android`,
});
