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
 * Reads and writes everything that the app stores on the device. Requests for the same key are handled in the
 * order of the calls. If the store fails, they reject with a `StoreError`.
 */
export class StorageProxy {
  readonly #secrets = new Map<StoredKey, StorageApi<string>>();

  constructor(private readonly dependencies: Dependencies) {}

  /** Gives access to the value under a key. Only one model should use each value. */
  api = <T>(key: StoredKey, type: JsonType<T>): StorageApi<T> => new StoredValue(this, key, type);

  /**
   * Gives access to a text that is stored encrypted. Several models may use the same key. They share one
   * object, which handles their requests in the order of the calls.
   */
  secretApi = (key: StoredKey): StorageApi<string> => {
    const secret = this.#secrets.get(key) ?? new SecretText(this, key);
    this.#secrets.set(key, secret);
    return secret;
  };

  get = (key: string): Promise<string | null> => this.#request((store) => store.get(key));

  /** Stores a text, or removes it if `text` is null. */
  set = (key: string, text: string | null): Promise<void> => this.#change((store) => store.set(key, text));

  /**
   * Passes the stored text to `decide`, which returns the texts to store, by key. No other request is handled
   * in between. If `decide` throws, nothing is written.
   */
  replace: KeyValueStore['replace'] = (key, decide) => this.#change((store) => store.replace(key, decide));

  /** Lists the keys that begin with `prefix`, in ascending order. */
  getKeys = (prefix: StoredKey): Promise<readonly StoredKey[]> =>
    this.#request((store) => store.getKeys(prefix) as Promise<StoredKey[]>);

  /**
   * Returns the values whose keys begin with `prefix`, in the order of their keys. Damaged values are left
   * out.
   */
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
