import type { JsonType } from '../../common/json/JsonType';
import { AppError } from '../../core/utils/AppError';
import type { StorageApi } from './StorageApi';
import type { StoredKey } from './StorageKey';
import type { StorageProxy } from './StorageProxy';

/**
 * A value stored as JSON. Two rules protect what is stored. If the app has tried to read a value and the
 * store has failed, the value isn't replaced until it has been read. And before a damaged text is replaced, a
 * copy of it is stored under another key.
 */
export class StoredValue<T> implements StorageApi<T> {
  /**
   * Whether the last `get` has read the value, or found that there is none. If it is false, `set` first looks
   * at what it would replace. `undefined` before the first `get`.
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
   * Decides what happens to a text that would be replaced without having been read. If it is damaged, returns
   * a copy to store under another key. If it is sound, throws, so that it isn't lost.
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
