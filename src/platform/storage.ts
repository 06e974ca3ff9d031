// Stores texts in the browser's database (IndexedDB), so that they are still there after the page was closed.
// The difficult moment is the closing itself: the app saves its last changes then, and the browser only
// finishes a write that is already in progress. So all texts that are written at the same moment go into one
// transaction (`joinWrites`), which is committed at once. Reads begin after it and so see everything written
// before them.

import { type DBSchema, type IDBPDatabase, type OpenDBCallbacks, openDB } from 'idb';

interface Schema extends DBSchema {
  texts: { key: string; value: string };
  /** Keys for encrypting texts. Scripts can use them, but not read them. */
  secrets: { key: string; value: CryptoKey };
}

type Database = IDBPDatabase<Schema>;

let connection: Promise<Database> | undefined;

function connect(): Promise<Database> {
  if (connection) return connection;
  // Firefox throws an error here if the user has forbidden the page to store anything. `async` turns it into
  // a rejection.
  const open = async (options: OpenDBCallbacks<Schema>) => openDB<Schema>('dravik', 1, options);
  const opening = open({
    upgrade(database) {
      database.createObjectStore('texts');
      database.createObjectStore('secrets');
    },
    /**
     * Called when another tab wants to delete or upgrade the database. The other tab has to wait until this
     * connection is closed.
     */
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

/** Opens the database early, so that it is ready when the app needs it. */
export const openStorage = (): void => void connect().catch(() => {});

function forget(lost: Promise<Database>): void {
  if (connection === lost) connection = undefined;
}

/**
 * Runs a request. Each request takes the same number of asynchronous steps before its transaction begins, so
 * the order of the calls is kept.
 */
async function request<T>(ask: (database: Database) => Promise<T>): Promise<T> {
  const current = connect();
  const database = await current;
  try {
    return await ask(database);
  } catch (error) {
    // The browser had closed the connection to the database, so the request hasn't begun and can be repeated.
    if (!(error instanceof DOMException && error.name === 'InvalidStateError')) throw error;
    forget(current);
    return ask(await connect());
  }
}

type Change = ReturnType<typeof beginChange>;

/** Begins a transaction that only counts as finished when its changes are on the disk. */
const beginChange = (database: Database) =>
  database.transaction('texts', 'readwrite', { durability: 'strict' });

/** The transaction that all current writes share, or `undefined` if nothing is being written. */
let writes: Change | undefined;

/** Returns the current transaction for writing, or begins one that is committed a moment later. */
function joinWrites(database: Database): Change {
  if (!writes) {
    writes = beginChange(database);
    queueMicrotask(commitWrites);
  }
  return writes;
}

/**
 * Commits the writes without waiting for their results, because the page may be closed before these arrive.
 */
function commitWrites(): void {
  const current = writes;
  writes = undefined;
  current?.commit();
}

/** Runs a request that must see everything written before it and nothing written later. */
const requestInOrder = <T>(ask: (database: Database) => Promise<T>): Promise<T> =>
  request((database) => {
    commitWrites();
    return ask(database);
  });

const beginningWith = (prefix: string) => IDBKeyRange.bound(prefix, `${prefix}\uffff`);

/**
 * A permanent store of texts by key. Requests are handled in the order of the calls. If one fails, it rejects
 * with the browser's error.
 */
export const storage = {
  get: (key: string): Promise<string | null> =>
    requestInOrder(async (database) => (await database.get('texts', key)) ?? null),

  /** Stores a text, or removes it if `text` is null. */
  set: (key: string, text: string | null): Promise<void> =>
    request(async (database) => {
      const { store, done } = joinWrites(database);
      await Promise.all([text === null ? store.delete(key) : store.put(text, key), done]);
    }),

  /**
   * Reads the text with this key and passes it to `decide`. Stores the texts that `decide` returns, by key.
   * No other request can change anything in between. If `decide` throws, nothing is stored.
   */
  replace: (key: string, decide: (text: string | null) => Readonly<Record<string, string>>): Promise<void> =>
    requestInOrder(async (database) => {
      const { store, done } = beginChange(database);
      const write = async () => {
        const texts = decide((await store.get(key)) ?? null);
        await Promise.all(Object.entries(texts).map(([name, text]) => store.put(text, name)));
      };
      await Promise.all([write(), done]);
    }),

  /** Lists the keys that begin with `prefix`, in ascending order. */
  getKeys: (prefix: string): Promise<string[]> =>
    requestInOrder((database) => database.getAllKeys('texts', beginningWith(prefix))),

  /** Returns the texts whose keys begin with `prefix`, in the order of `getKeys`. */
  getAll: (prefix: string): Promise<string[]> =>
    requestInOrder((database) => database.getAll('texts', beginningWith(prefix))),
};

export type KeyValueStore = typeof storage;

/** Returns a key for encrypting texts. It is created when it is first used, and never leaves the browser. */
export const encryptionKey = (name: string): Promise<CryptoKey> =>
  request(async (database) => {
    const stored = await database.get('secrets', name);
    if (stored) return stored;
    const made = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, [
      'encrypt',
      'decrypt',
    ]);
    // If another request or tab has created the key in the meantime, that key is used.
    await database.add('secrets', made, name).catch((error) => {
      if (error.name !== 'ConstraintError') throw error;
    });
    return (await database.get('secrets', name))!;
  });

/** Asks the browser not to delete the data when the device runs out of space. */
export async function keepStorage(): Promise<void> {
  const manager = globalThis.navigator?.storage;
  if (manager?.persist && !(await manager.persisted())) await manager.persist();
}
