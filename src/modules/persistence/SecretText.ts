import { confidential, jsonType } from '../../common/json/JsonType';
import { text } from '../../common/json/kinds';
import { record } from '../../common/json/record';
import { AppError } from '../../core/utils/AppError';
import { decrypt, encrypt } from '../../platform/cipher';
import type { StorageApi } from './StorageApi';
import type { StoredKey } from './StorageKey';
import type { StorageProxy } from './StorageProxy';

const Encrypted = record({ encrypted: text });

/** The stored form of a secret. Older apps stored it as plain text, which can still be read. */
const Secret = confidential(
  jsonType<string | { readonly encrypted: string }>(
    (reader) => {
      reader.skipSpace();
      return reader.text[reader.position] === '"' ? text.read(reader) : Encrypted.read(reader);
    },
    (secret) => (typeof secret === 'string' ? text.write(secret) : Encrypted.write(secret)),
  ),
);

const seal = async (secret: string): Promise<string> => {
  try {
    return Secret.write({ encrypted: await encrypt(secret) });
  } catch (reason) {
    throw new AppError(500, 'This browser cannot encrypt', reason);
  }
};

/** A stored text that is encrypted, so that only this browser can read it. */
export class SecretText implements StorageApi<string> {
  /**
   * The latest request. Each request waits for the one before it. Otherwise a quick encryption could overtake
   * a slow one.
   */
  #last: Promise<unknown> = Promise.resolve();

  constructor(
    private readonly storage: Pick<StorageProxy, 'get' | 'set'>,
    private readonly key: StoredKey,
  ) {}

  get = (): Promise<string> =>
    this.#inTurn(async () => {
      const { value, error } = Secret.tryParse(await this.storage.get(this.key));
      if (error) throw error;
      if (typeof value === 'string') return value;
      return decrypt(value.encrypted).catch((reason) => {
        throw new AppError(422, 'The secret was encrypted with another key', reason);
      });
    });

  set = (secret: string | null): Promise<void> =>
    this.#inTurn(async () => {
      await this.storage.set(this.key, secret === null ? null : await seal(secret));
    });

  #inTurn<T>(request: () => Promise<T>): Promise<T> {
    const turn = this.#last.then(request);
    this.#last = turn.catch(() => {});
    return turn;
  }
}
