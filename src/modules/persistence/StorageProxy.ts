import type { JsonType } from '../../common/json/JsonType';
import { AppError } from '../../core/utils/AppError';
import type { KeyValueStore } from '../../platform/storage';
import { SecretText } from './SecretText';
import type { StorageApi } from './StorageApi';
import type { StoredKey } from './StorageKey';
import { StoredValue } from './StoredValue';
import { StoreError } from './StoreError';
import type { TabHolder } from './TabHolder';

interface Dependencies {
  readonly store: KeyValueStore;
  readonly holder: Pick<TabHolder, 'claimed' | 'isElsewhere'>;
}

/**
 * The one access to all that the game has stored. Requests on a key are served in the order in which they are
 * made, and each one ends: a failure of the store rejects with a `StoreError` of code 500 and the store's message.
 */
export class StorageProxy {
  readonly #secrets = new Map<StoredKey, StorageApi<string>>();

  constructor(private readonly dependencies: Dependencies) {}

  /** The value under a key, for the one model that owns it. */
  api = <T>(key: StoredKey, type: JsonType<T>): StorageApi<T> => new StoredValue(this, key, type);

  /** The same for what nobody else may see; one for all its users, so that their requests keep their order. */
  secretApi = (key: StoredKey): StorageApi<string> => {
    const secret = this.#secrets.get(key) ?? new SecretText(this, key);
    this.#secrets.set(key, secret);
    return secret;
  };

  get = (key: string): Promise<string | null> => this.#request((store) => store.get(key));

  /** Null removes the text. */
  set = (key: string, text: string | null): Promise<void> => this.#change((store) => store.set(key, text));

  /** Writes the texts that `decide` makes of the one that is there, before any later request. It may also throw. */
  replace: KeyValueStore['replace'] = (key, decide) => this.#change((store) => store.replace(key, decide));

  /** The keys that begin with `prefix`, in ascending order. */
  getKeys = (prefix: StoredKey): Promise<readonly StoredKey[]> =>
    this.#request((store) => store.getKeys(prefix) as Promise<StoredKey[]>);

  /** The values under those keys, in the same order, without the ones that cannot be read. */
  multiGet = async <T>(prefix: StoredKey, type: JsonType<T>): Promise<readonly T[]> => {
    const texts = await this.#request((store) => store.getAll(prefix));
    return texts.map((text) => type.tryParse(text)).flatMap(({ value, error }) => (error ? [] : [value]));
  };

  #change(ask: (store: KeyValueStore) => Promise<void>): Promise<void> {
    return this.#request((store) => {
      if (this.dependencies.holder.isElsewhere) throw new AppError(423, 'Another tab holds the game');
      return ask(store);
    });
  }

  async #request<T>(ask: (store: KeyValueStore) => Promise<T>): Promise<T> {
    const { store, holder } = this.dependencies;
    await holder.claimed;
    try {
      return await ask(store);
    } catch (error) {
      if (error instanceof AppError) throw error;
      throw new StoreError(error);
    }
  }
}
