import { action, observableRef } from 'mobx';
import { int } from '../../../common/json/kinds';
import { readPatiently } from '../../../modules/persistence/readPatiently';
import type { StorageApi } from '../../../modules/persistence/StorageApi';
import { StorageKey } from '../../../modules/persistence/StorageKey';
import type { StorageProxy } from '../../../modules/persistence/StorageProxy';

/** For who has signed in with an app that did not keep his id, until the server tells it. */
export const UNNAMED = 0;

/** Whose session this device holds. It knows that without a connection, too. */
export class SessionOwner {
  readonly #idApi: StorageApi<number>;
  readonly #tokenApi: StorageApi<string>;
  /** The user's id; null while nobody is signed in, and nothing until it has been read. */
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

  /** The session's token. With another one the owner is unknown until the server has told who that is. */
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

  /** The server has told who is signed in. */
  readonly set = (id: number): void => {
    if (id === this.id) return;
    this.#setId(id);
    this.#idApi.set(id).catch((error) => console.warn('WARN: could not store who is signed in', error));
  };

  @action #setId(id: number | null): void {
    this.id = id;
  }
}
