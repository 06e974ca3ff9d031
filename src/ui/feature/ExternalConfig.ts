import { observableRef, runInAction } from 'mobx';
import { Config } from '../../common/Config';
import { withTimeout } from '../../core/utils/PromiseUtils';
import { RemoteConfig } from '../../modules/persistence/data/RemoteConfig';
import { deviceId, release } from '../../platform/deviceInfo';
import { sendRequest } from '../../platform/http';
import { httpAddress } from '../api/addresses';

export type Environment = 'DEV' | 'PROD';

/** Asks the data server, when it is first needed, which environment this version of the app should use. */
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

  /** Unlike `env`, reading this sends no request. It is false until the environment is known. */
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
