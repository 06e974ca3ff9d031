import { action, observableRef } from 'mobx';
import { int } from '../../../common/json/kinds';
import { readPatiently } from '../../../modules/persistence/readPatiently';
import type { StorageApi } from '../../../modules/persistence/StorageApi';
import { StorageKey } from '../../../modules/persistence/StorageKey';
import type { StorageProxy } from '../../../modules/persistence/StorageProxy';

/**
 * Placeholder for the id of a signed-in user whose real id isn't stored on this device. The server sends it
 * later.
 */
export const UNNAMED = 0;

/** Knows who is signed in on this device, even without a connection. */
export class SessionOwner {
  readonly #idApi: StorageApi<number>;
  readonly #tokenApi: StorageApi<string>;
  /**
   * The id of the signed-in user. `null` if nobody is signed in, or until the server has sent the id of a new
   * session's user; `undefined` until the stored id is loaded.
   */
  @observableRef accessor id: number | null | undefined;

  constructor({ api, secretApi }: Pick<StorageProxy, 'api' | 'secretApi'>) {
    this.#idApi = api(StorageKey.KEY_SESSION_OWNER, int);
    this.#tokenApi = secretApi(StorageKey.KEY_TOKEN);
    void this.#read();
  }

  async #read(): Promise<void> {
    const id = await readPatiently(this.#idApi).catch(() =>
      this.#readToken().then((token) => (token === null ? null : UNNAMED)),
    );
    if (this.id === undefined) this.#setId(id);
  }

  readonly #readToken = (): Promise<string | null> => readPatiently(this.#tokenApi).catch(() => null);

  /**
   * Stores the session token. If the token has changed, the stored user id is cleared, because the new
   * session may belong to another user.
   */
  readonly tokenApi: StorageApi<string> = {
    get: () => this.#tokenApi.get(),
    set: async (token) => {
      if (token !== (await this.#readToken())) {
        this.#setId(null);
        await this.#idApi.set(null);
      }
      await this.#tokenApi.set(token);
    },
  };

  /** Call this when the server has sent the id of the signed-in user. */
  readonly set = (id: number): void => {
    if (id === this.id) return;
    this.#setId(id);
    this.#idApi.set(id).catch((error) => console.warn('WARN: could not store who is signed in', error));
  };

  @action #setId(id: number | null): void {
    this.id = id;
  }
}
