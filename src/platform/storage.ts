import { type DBSchema, type IDBPDatabase, type OpenDBCallbacks, openDB } from 'idb';

interface Schema extends DBSchema {
  texts: { key: string; value: string };
  /** Keys that encrypt texts. What they are, only the browser itself can see. */
  secrets: { key: string; value: CryptoKey };
}

type Database = IDBPDatabase<Schema>;

let connection: Promise<Database> | undefined;

function connect(): Promise<Database> {
  if (connection) return connection;
  // Where the user forbids a page to store anything, Firefox does not even let it ask.
  const open = async (options: OpenDBCallbacks<Schema>) => openDB<Schema>('dravik', 1, options);
  const opening = open({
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

/** Opens the store while the app still finds out what it needs from it. */
export const openStorage = (): void => void connect().catch(() => {});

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

type Change = ReturnType<typeof beginChange>;

/** A change is on the disk when it is done. */
const beginChange = (database: Database) =>
  database.transaction('texts', 'readwrite', { durability: 'strict' });

/**
 * What is written at one moment goes into one change: when a page is gone, the browser finishes the change at hand and
 * drops those that wait behind it.
 */
let writes: Change | undefined;

function joinWrites(database: Database): Change {
  if (!writes) {
    writes = beginChange(database);
    queueMicrotask(commitWrites);
  }
  return writes;
}

/** Without waiting for answers: the page may be gone before they come. */
function commitWrites(): void {
  const current = writes;
  writes = undefined;
  current?.commit();
}

/** A request that must see what was written before it, and nothing later. */
const requestInOrder = <T>(ask: (database: Database) => Promise<T>): Promise<T> =>
  request((database) => {
    commitWrites();
    return ask(database);
  });

const beginningWith = (prefix: string) => IDBKeyRange.bound(prefix, `${prefix}\uffff`);

/**
 * Texts under keys that outlive the page. Requests are served in the order in which they are made, and each one
 * ends: a failure rejects with the browser's own error.
 */
export const storage = {
  get: (key: string): Promise<string | null> =>
    requestInOrder(async (database) => (await database.get('texts', key)) ?? null),

  /** Null removes the text. */
  set: (key: string, text: string | null): Promise<void> =>
    request(async (database) => {
      const { store, done } = joinWrites(database);
      await Promise.all([text === null ? store.delete(key) : store.put(text, key), done]);
    }),

  /** Writes the texts that `decide` makes of the one that is there, before any later request. It may also throw. */
  replace: (key: string, decide: (text: string | null) => Readonly<Record<string, string>>): Promise<void> =>
    requestInOrder(async (database) => {
      const { store, done } = beginChange(database);
      const write = async () => {
        const texts = decide((await store.get(key)) ?? null);
        await Promise.all(Object.entries(texts).map(([name, text]) => store.put(text, name)));
      };
      await Promise.all([write(), done]);
    }),

  /** The keys that begin with `prefix`, in ascending order. */
  getKeys: (prefix: string): Promise<string[]> =>
    requestInOrder((database) => database.getAllKeys('texts', beginningWith(prefix))),

  /** The texts under those keys, in the same order. */
  getAll: (prefix: string): Promise<string[]> =>
    requestInOrder((database) => database.getAll('texts', beginningWith(prefix))),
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
    // Another request, or another tab, may have been quicker, and its key is in use.
    await database.add('secrets', made, name).catch((error) => {
      if (error.name !== 'ConstraintError') throw error;
    });
    return (await database.get('secrets', name))!;
  });

/** Asks the browser not to drop the data when space runs short. */
export async function keepStorage(): Promise<void> {
  const manager = globalThis.navigator?.storage;
  if (manager?.persist && !(await manager.persisted())) await manager.persist();
}
