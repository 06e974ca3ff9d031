import { type DBSchema, type IDBPDatabase, openDB } from 'idb';

interface Schema extends DBSchema {
  texts: { key: string; value: string };
  /** Keys that encrypt texts. What they are, only the browser itself can see. */
  secrets: { key: string; value: CryptoKey };
}

type Database = IDBPDatabase<Schema>;

let connection: Promise<Database> | undefined;

function connect(): Promise<Database> {
  if (connection) return connection;
  const opening: Promise<Database> = openDB<Schema>('dravik', 1, {
    upgrade(database) {
      database.createObjectStore('texts');
      database.createObjectStore('secrets');
    },
    /** Another tab deletes the data or brings a newer version. */
    blocking(_current, _blocked, event) {
      (event.target as IDBDatabase).close();
      forget(opening);
    },
    terminated: () => forget(opening),
  });
  opening.catch(() => forget(opening));
  connection = opening;
  return opening;
}

function forget(lost: Promise<Database>): void {
  if (connection === lost) connection = undefined;
}

/** Every request takes the same steps to its transaction, so that none overtakes another. */
async function request<T>(ask: (database: Database) => Promise<T>): Promise<T> {
  const current = connect();
  const database = await current;
  try {
    return await ask(database);
  } catch (error) {
    // The browser had closed the connection, so that nothing has been asked yet.
    if (!(error instanceof DOMException && error.name === 'InvalidStateError')) throw error;
    forget(current);
    return ask(await connect());
  }
}

const beginningWith = (prefix: string) => IDBKeyRange.bound(prefix, `${prefix}\uffff`);

/**
 * Texts under keys that outlive the page. Requests are served in the order in which they are made, and each one
 * ends: a failure rejects with the browser's own error.
 */
export const storage = {
  get: (key: string): Promise<string | null> =>
    request(async (database) => (await database.get('texts', key)) ?? null),

  /** Null removes the text. */
  set: (key: string, text: string | null): Promise<void> =>
    request(async (database) => {
      const transaction = database.transaction('texts', 'readwrite', { durability: 'strict' });
      const change = text === null ? transaction.store.delete(key) : transaction.store.put(text, key);
      // Without waiting for the answer: the page may be gone before it comes.
      transaction.commit();
      await Promise.all([change, transaction.done]);
    }),

  /** The keys that begin with `prefix`, in ascending order. */
  getKeys: (prefix: string): Promise<string[]> =>
    request((database) => database.getAllKeys('texts', beginningWith(prefix))),

  /** The texts under those keys, in the same order. */
  getAll: (prefix: string): Promise<string[]> =>
    request((database) => database.getAll('texts', beginningWith(prefix))),
};

export type KeyValueStore = typeof storage;

/** A key that encrypts texts; it is made on first use and cannot leave the browser. */
export const encryptionKey = (name: string): Promise<CryptoKey> =>
  request(async (database) => {
    const stored = await database.get('secrets', name);
    if (stored) return stored;
    const made = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, [
      'encrypt',
      'decrypt',
    ]);
    await database.put('secrets', made, name);
    return made;
  });

/** Asks the browser not to drop the data when space runs short. */
export async function keepStorage(): Promise<void> {
  const manager = globalThis.navigator?.storage;
  if (manager?.persist && !(await manager.persisted())) await manager.persist();
}
