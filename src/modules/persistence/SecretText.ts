import { confidential, jsonType } from '../../common/json/JsonType';
import { text } from '../../common/json/kinds';
import { record } from '../../common/json/record';
import { AppError } from '../../core/utils/AppError';
import { decrypt, encrypt } from '../../platform/cipher';
import type { StorageApi } from './StorageApi';
import type { StoredKey } from './StorageKey';
import type { StorageProxy } from './StorageProxy';

const Encrypted = record({ encrypted: text });

/** A secret was once stored as a plain text, and such a one is still read. */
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

/** A text that lies encrypted in the store and opens in this browser alone. */
export class SecretText implements StorageApi<string> {
  /** Encryption takes its time, and no request may overtake another. */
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
