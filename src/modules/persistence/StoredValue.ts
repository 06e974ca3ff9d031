import type { JsonType } from '../../common/json/JsonType';
import { AppError } from '../../core/utils/AppError';
import type { StorageApi } from './StorageApi';
import type { StoredKey } from './StorageKey';
import type { StorageProxy } from './StorageProxy';

/**
 * A value that is stored as JSON. Two rules keep stored data from being lost:
 *
 * - If the store fails when the value is read, the value can't be replaced until it has been read.
 * - A damaged value is copied to another key before it is replaced.
 */
export class StoredValue<T> implements StorageApi<T> {
  /**
   * False during the first `get`, and if the last one couldn't read the value, because the store failed or
   * the value was damaged. `set` then checks what is stored before it replaces it. `undefined` before the
   * first `get`.
   */
  #isSeen?: boolean;

  constructor(
    private readonly storage: Pick<StorageProxy, 'get' | 'set' | 'replace'>,
    private readonly key: StoredKey,
    private readonly type: JsonType<T>,
  ) {}

  get = async (): Promise<T> => {
    this.#isSeen ??= false;
    let isSeen = false;
    try {
      const text = await this.storage.get(this.key);
      if (text === null || this.#isEmpty(text)) {
        isSeen = true;
        throw new AppError(404, 'Nothing is stored');
      }
      const { value, error } = this.type.tryParse(text);
      if (error) throw error;
      isSeen = true;
      return value;
    } finally {
      this.#isSeen = isSeen;
    }
  };

  set = async (value: T | null): Promise<void> => {
    const text = value === null ? null : this.type.write(value);
    if (text === null || this.#isSeen !== false) return this.storage.set(this.key, text);
    return this.storage.replace(this.key, (stored) => {
      const copy = this.#isSeen ? {} : this.#copyAside(stored);
      this.#isSeen = true;
      return { ...copy, [this.key]: text };
    });
  };

  /**
   * Protects a stored text that is about to be replaced although the app couldn't read it before. If the text
   * is damaged, returns a copy to store under another key. If it is valid, throws an error, so that it isn't
   * replaced.
   */
  #copyAside(text: string | null): Readonly<Record<string, string>> {
    if (text === null || this.#isEmpty(text)) return {};
    if (this.type.tryParse(text).error) return { [`unreadable:${this.key}`]: text };
    throw new AppError(409, 'What is stored has not been read yet and is kept');
  }

  #isEmpty(text: string | null): boolean {
    return text === null || text === this.type.nothing;
  }
}
