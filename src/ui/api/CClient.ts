import { when } from 'mobx';
import { Config } from '../../common/Config';
import { AppError } from '../../core/utils/AppError';
import { withinTime } from '../../core/utils/PromiseUtils';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import type { StorageApi } from '../../modules/persistence/StorageApi';
import { StoreError } from '../../modules/persistence/StoreError';
import { wallNow } from '../../platform/clock';
import { deviceId, release } from '../../platform/deviceInfo';
import { forgetCookie, type HttpAnswer, sendRequest } from '../../platform/http';
import { httpAddress } from './addresses';
import type { ServerClock } from './ServerClock';

export interface CClientDependencies {
  /** Stores the session token. It is read again for each request. */
  readonly storageTokenApi: Pick<StorageApi<string>, 'get'>;
  readonly serverClock: Pick<ServerClock, 'learn'>;
  /** The host of the data server. Requests wait until it is known. */
  readonly data_host: string | undefined;
}

/** How long to wait for an answer before a request is cancelled, in ms. Requests may set another limit. */
const TIMEOUT = 10_000;

/** Sends requests to the data server, with the session of whoever is signed in at that moment. */
export class CClient {
  readonly dependencies: CClientDependencies;
  /** The session token that was last read, or an empty text if there is none. */
  #token = '';

  constructor(dependencies: CClientDependencies) {
    this.dependencies = dependencies;
    // Earlier versions stored the session in a cookie.
    forgetCookie(Config.HEADER_SESSION);
  }

  /** Rejects with 502 if the server can't be reached, and with 408 if it takes longer than `time` ms. */
  request = async (
    path: string,
    headers: Readonly<Record<string, string>>,
    body?: string,
    time = TIMEOUT,
  ): Promise<HttpAnswer> => {
    const answer = await withinTime((signal) => this.#send(path, headers, body, signal), time);
    if (!answer) throw new AppError(408, 'Timeout');
    return answer;
  };

  async #send(
    path: string,
    headers: Readonly<Record<string, string>>,
    body: string | undefined,
    signal: AbortSignal,
  ): Promise<HttpAnswer> {
    const common = getHeaders();
    const [token, host] = await Promise.all([this.#readToken(), this.#resolveHost()]);
    const asked = wallNow();
    try {
      const answer = await sendRequest({
        method: 'POST',
        url: httpAddress(host, path),
        headers: { ...headers, ...common, ...sessionHeaders(token) },
        body,
        signal,
      });
      if (answer.time) this.dependencies.serverClock.learn(answer.time, asked, wallNow());
      return answer;
    } catch (error) {
      throw new AppError(502, error instanceof Error ? error.message : String(error));
    }
  }

  /** Reads the session token. If the store doesn't respond, the last known token is used. */
  async #readToken(): Promise<string> {
    try {
      this.#token = await this.dependencies.storageTokenApi.get();
    } catch (error) {
      if (!(error instanceof StoreError)) this.#token = '';
    }
    return this.#token;
  }

  async #resolveHost(): Promise<string> {
    await when(() => this.dependencies.data_host !== undefined);
    return this.dependencies.data_host!;
  }
}

/**
 * Sends the session token in a header of its own and as a cookie. Browsers only send the first one, because
 * scripts can't set the `cookie` header.
 */
const sessionHeaders = (token: string): Readonly<Record<string, string>> => ({
  [Config.HEADER_SESSION]: token,
  cookie: `${Config.HEADER_SESSION}=${token}`,
});

const getHeaders = (): Readonly<Record<string, string>> => ({
  'content-type': 'application/json',
  [Config.HEADER_ACCEPT_LANGUAGE]: LanguageTranslations.locale,
  [Config.HEADER_DEVICE]: deviceId(),
  [Config.HEADER_VERSION]: `${release()} android`,
});
