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
  /** Whether the store has told what is there; undefined until somebody asks. */
  #isAnswered?: boolean;

  constructor(
    private readonly storage: Pick<StorageProxy, 'get' | 'set'>,
    private readonly key: StoredKey,
    private readonly type: JsonType<T>,
  ) {}

  get = async (): Promise<T> => {
    this.#isAnswered ??= false;
    const outcome = await this.#read();
    if (outcome.error) throw outcome.error;
    return outcome.value;
  };

  set = async (value: T | null): Promise<void> => {
    if (this.#isAnswered === false && !(await this.#look()).error) {
      throw new AppError(409, 'What is stored has not been read yet and is kept');
    }
    await this.storage.set(this.key, value === null ? null : this.type.write(value));
  };

  async #read(): Promise<Outcome<T>> {
    try {
      const outcome = await this.#look();
      this.#isAnswered = true;
      return outcome;
    } catch (error) {
      this.#isAnswered = false;
      throw error;
    }
  }

  /** Rejects when the store fails. */
  async #look(): Promise<Outcome<T>> {
    const text = await this.storage.get(this.key);
    const outcome = this.type.tryParse(text);
    const isUnreadable = outcome.error && text !== null && text !== this.type.nothing;
    if (isUnreadable) await this.storage.set(`unreadable:${this.key}`, text);
    return outcome;
  }
}
