import { observableRef, runInAction } from 'mobx';
import { Config } from '../../common/Config';
import { withTimeout } from '../../core/utils/PromiseUtils';
import { RemoteConfig } from '../../modules/persistence/data/RemoteConfig';
import { deviceId, release } from '../../platform/deviceInfo';
import { sendRequest } from '../../platform/http';
import { httpAddress } from '../api/addresses';

export type Environment = 'DEV' | 'PROD';

/**
 * Knows which servers this version of the app should use: those for users or those for development. It asks
 * the data server for this when `env` is first read.
 */
export class ExternalConfig {
  @observableRef private accessor known: Environment | undefined = undefined;
  #isAsked = false;

  /** Which servers to use, or `undefined` until that is known. "PROD" if there is no valid answer. */
  get env(): Environment | undefined {
    if (!this.#isAsked) {
      this.#isAsked = true;
      void this.#ask();
    }
    return this.known;
  }

  /**
   * Whether the app uses the servers for development. False until that is known. Unlike `env`, reading this
   * sends no request.
   */
  get isDev(): boolean {
    return this.known === 'DEV';
  }

  async #ask(): Promise<void> {
    let env: Environment = 'PROD';
    try {
      env = (await withTimeout(fetchConfig())).env ?? env;
    } catch (error) {
      console.warn('WARN: could not load the remote configuration', error);
    }
    runInAction(() => {
      this.known = env;
    });
  }
}

async function fetchConfig(): Promise<RemoteConfig> {
  const { status, text } = await sendRequest({
    method: 'GET',
    url: httpAddress(Config.DATA_HOST_PROD, `/config/v/${release()}`),
    headers: { [Config.HEADER_DEVICE]: deviceId() },
  });
  if (status >= 400) throw new Error(`Status ${status}`);
  const { value, error } = RemoteConfig.tryParse(text);
  if (error) throw error;
  return value;
}
