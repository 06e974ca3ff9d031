import { AppError } from '../../core/utils/AppError';
import type { JsonType, Outcome } from './json/JsonType';
import type { StorageApi } from './StorageApi';
import type { StoredKey } from './StorageKey';
import type { StorageProxy } from './StorageProxy';

/**
 * A value stored as JSON. No fault may cost the user what is there: a text that cannot be read is copied aside
 * before anything replaces it, and whoever has asked for a good one does not replace it before seeing it.
 */
export class StoredValue<T> implements StorageApi<T> {
  /** Whether somebody has been told what is there; undefined as long as nobody has asked. */
  #isSeen?: boolean;
  /** The last request for it, unless that has failed. */
  #reading?: Promise<Outcome<T>>;

  constructor(
    private readonly storage: Pick<StorageProxy, 'get' | 'set'>,
    private readonly key: StoredKey,
    private readonly type: JsonType<T>,
  ) {}

  get = async (): Promise<T> => {
    this.#isSeen ??= false;
    this.#reading = this.#read();
    const outcome = await this.#reading.catch((error) => {
      this.#isSeen = false;
      this.#reading = undefined;
      throw error;
    });
    this.#isSeen = true;
    if (outcome.error) throw outcome.error;
    return outcome.value;
  };

  set = async (value: T | null): Promise<void> => {
    if (value !== null && this.#isSeen === false) {
      const { error } = await (this.#reading ?? this.#read());
      if (!error) throw new AppError(409, 'What is stored has not been read yet and is kept');
    }
    await this.storage.set(this.key, value === null ? null : this.type.write(value));
  };

  /** Rejects when the store fails. */
  async #read(): Promise<Outcome<T>> {
    const text = await this.storage.get(this.key);
    const outcome = this.type.tryParse(text);
    const isUnreadable = outcome.error && text !== null && text !== this.type.nothing;
    if (isUnreadable) await this.storage.set(`unreadable:${this.key}`, text);
    return outcome;
  }
}
