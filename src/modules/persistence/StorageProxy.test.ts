/*
 * Runs the storage proxy, and the value and secret objects that it hands out, against an in-memory
 * IndexedDB that the first import installs globally. Requests pass from those objects through the
 * proxy to the real `store`, so order, error codes and raw stored texts are checked together. The
 * tests share that store and `holder`, which are reset before each test, while the proxy is built
 * anew. Failures are simulated by spies on the store or on IndexedDB prototypes.
 */
import 'fake-indexeddb/auto';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { int } from '../../common/json/kinds';
import { storage as store } from '../../platform/storage';
import { EnergyData } from './data/EnergyData';
import { GameStateData, noGame } from './data/GameStateData';
import { StorageKey, StoredKey } from './StorageKey';
import { StorageProxy } from './StorageProxy';

const holder = { claimed: Promise.resolve(), isElsewhere: false };
let storage: StorageProxy;

beforeEach(async () => {
  // Deletes through `store` directly, because the proxy rejects changes as long as `isElsewhere`
  // is still true from an earlier test.
  for (const key of await store.getKeys('')) await store.set(key, null);
  holder.isElsewhere = false;
  storage = new StorageProxy({ store, holder });
});
// The spies sit on objects that all tests share, so a `put` that throws would otherwise break
// later tests.
afterEach(() => vi.restoreAllMocks());

const key = StorageKey.KEY_LAST_TIP;

test('serves the requests on a key in the order in which they are made', async () => {
  const tip = storage.api(key, int);
  // The calls are made without waiting in between, and `tip` shares the key with the raw calls, so
  // each read must see exactly the write before it.
  const answers = await Promise.all([
    storage.set(key, '1'),
    storage.get(key),
    storage.set(key, '2'),
    storage.get(key),
    tip.set(3),
    tip.get(),
    tip.set(null),
    storage.get(key),
  ]);
  expect(answers).toEqual([undefined, '1', undefined, '2', undefined, 3, undefined, null]);
});

test('reads all statistics except those that are damaged', async () => {
  const ids = ['30', '4', '100'];
  for (const id of ids) await storage.set(StoredKey.postfix(StorageKey.KEY_GAME_STATS, id), id);
  await storage.set(StoredKey.postfix(StorageKey.KEY_GAME_STATS, '2'), '{"broken');
  // This key, `dravik:game`, is shorter than the prefix `dravik:gamestats_`, so its 5 must not
  // turn up among the statistics.
  await storage.set(StorageKey.KEY_GAME_STATE, '5');

  // Keys are sorted as text, so 100 comes before 30 and 30 before 4. The damaged entry 2 is
  // missing here, but `getKeys` still lists it.
  expect(await storage.multiGet(StorageKey.KEY_GAME_STATS, int)).toEqual([100, 30, 4]);
  expect(await storage.getKeys(StorageKey.KEY_GAME_STATS)).toEqual(
    ['100', '2', '30', '4'].map((id) => `dravik:gamestats_${id}`),
  );
});

test('a missing value, a damaged one and a failure of the store have different error codes', async () => {
  const energy = storage.api(StorageKey.KEY_ENERGY, EnergyData);
  await expect(energy.get()).rejects.toMatchObject({ code: 404 });
  await storage.set(StorageKey.KEY_ENERGY, '{}');
  await expect(energy.get()).rejects.toMatchObject({ code: 422 });

  const failure = new DOMException('No space left', 'QuotaExceededError');
  vi.spyOn(IDBObjectStore.prototype, 'put').mockImplementation(() => {
    throw failure;
  });
  await expect(storage.set(key, '1')).rejects.toMatchObject({
    code: 500,
    message: 'No space left',
    data: failure,
  });
});

test('keeps the order of requests if a value is written before the first read has finished', async () => {
  const tip = storage.api(key, int);
  // The first `get` marks the value as unread at once, so `set(1)` takes the path through
  // `replace`. It finds nothing stored and needs no copy.
  const requests = [tip.get(), tip.set(1), tip.set(2), tip.get(), tip.set(null), tip.get()];
  const answers = await Promise.allSettled(requests);
  expect(answers.map((answer) => (answer.status === 'fulfilled' ? answer.value : 'nothing'))).toEqual([
    'nothing',
    undefined,
    undefined,
    2,
    undefined,
    'nothing',
  ]);
});

test.each([
  ['was read', () => {}],
  ['the store failed to return', () => vi.spyOn(store, 'get').mockRejectedValueOnce(new Error('Busy'))],
])('keeps a copy of a damaged text that %s, but none of "no game"', async (_, disturb) => {
  const game = storage.api(StorageKey.KEY_GAME_STATE, GameStateData);
  await storage.set(StorageKey.KEY_GAME_STATE, '{"history":[');
  disturb();
  await expect(game.get()).rejects.toThrow();
  // Both calls start while the value counts as unread. The first copies the damaged text aside and
  // marks the value as seen, so the second makes no copy.
  await Promise.all([game.set({ ...noGame, id: '1' }), game.set(noGame)]);
  await expect(game.get()).rejects.toThrow();
  expect(await storage.get('unreadable:dravik:game')).toBe('{"history":[');
});

test('does not replace a sound value that the store failed to return', async () => {
  await storage.set(key, '7');
  const tip = storage.api(key, int);
  vi.spyOn(store, 'get').mockRejectedValueOnce(new Error('Busy'));
  await expect(tip.get()).rejects.toMatchObject({ message: 'Busy' });
  // The stored 7 is valid, so `replace` throws before anything is written. Only the successful
  // read that follows allows `set(8)`.
  await expect(tip.set(0)).rejects.toMatchObject({ code: 409 });
  expect(await tip.get()).toBe(7);
  await tip.set(8);
  expect(await storage.get(key)).toBe('8');
});

test('writes nothing while another tab holds the game', async () => {
  holder.isElsewhere = true;
  await expect(storage.set(key, '1')).rejects.toMatchObject({ code: 423 });
  expect(await storage.get(key)).toBeNull();
});

test('opens the database again if the browser has closed it', async () => {
  await storage.set(key, '1');
  // Only the first call throws. The second reaches the real method, which is why two calls are
  // expected.
  const transaction = vi.spyOn(IDBDatabase.prototype, 'transaction').mockImplementationOnce(() => {
    throw new DOMException('The database connection is closing', 'InvalidStateError');
  });
  expect(await storage.get(key)).toBe('1');
  expect(transaction).toHaveBeenCalledTimes(2);
});

test('encrypts secrets, and still reads those that an older app has stored as plain text', async () => {
  const secret = storage.secretApi(StorageKey.KEY_TOKEN);
  const other = storage.secretApi(StorageKey.KEY_ROOM);
  // Two secrets are stored at the same moment, when there is no encryption key yet. Only one key may be
  // created.
  await Promise.all([secret.set('token ж'), other.set('room')]);
  expect(await Promise.all([secret.get(), other.get()])).toEqual(['token ж', 'room']);
  expect(await storage.get(StorageKey.KEY_TOKEN)).not.toContain('token');

  await storage.set(StorageKey.KEY_TOKEN, '"old"');
  expect(await secret.get()).toBe('old');
  await secret.set(null);
  // A missing secret gives 500, not the 404 of `api`, because the null is passed to the parser.
  await expect(secret.get()).rejects.toMatchObject({ code: 500 });
});
