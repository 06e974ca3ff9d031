import { Config } from '../../common/Config';
import type { Environment } from '../feature/ExternalConfig';

/** The hosts of the data server and the game server. `undefined` until the environment is known. */
export class Balancer {
  readonly dependencies: { readonly env: Environment | undefined };

  constructor(dependencies: { readonly env: Environment | undefined }) {
    this.dependencies = dependencies;
  }

  get data_host(): string | undefined {
    return this.#choose(Config.DATA_HOST_DEV, Config.DATA_HOST_PROD);
  }

  get game_host(): string | undefined {
    return this.#choose(Config.GAME_HOST_DEV, Config.GAME_HOST_PROD);
  }

  #choose(dev: string, prod: string): string | undefined {
    const { env } = this.dependencies;
    return env && (env === 'DEV' ? dev : prod);
  }
}
