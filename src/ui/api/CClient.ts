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
  /** The session's token, read anew for each request. */
  readonly storageTokenApi: Pick<StorageApi<string>, 'get'>;
  readonly serverClock: Pick<ServerClock, 'learn'>;
  /** A request waits until there is one. */
  readonly data_host: string | undefined;
}

/** After so many ms a request that is not answered is called off. */
const TIMEOUT = 10_000;

/** Sends requests to the data server, in the name of whoever is signed in at that moment. */
export class CClient {
  readonly dependencies: CClientDependencies;
  /** As it was last read; empty for none. */
  #token = '';

  constructor(dependencies: CClientDependencies) {
    this.dependencies = dependencies;
    // Earlier versions kept the session there.
    forgetCookie(Config.HEADER_SESSION);
  }

  /** Rejects with 502 when the server is not reached, and with 408 when it takes longer than `time` ms. */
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

  /** A store that fails for a moment signs nobody out. */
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

/** Browsers send no cookie of ours, and everybody else knows the session by it. */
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
