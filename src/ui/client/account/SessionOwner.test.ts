import 'fake-indexeddb/auto';
import { when } from 'mobx';
import { beforeEach, expect, test } from 'vitest';
import { MemoryStore } from '../../../../tests/support/MemoryStore';
import { StorageKey } from '../../../modules/persistence/StorageKey';
import { SessionOwner, UNNAMED } from './SessionOwner';

let store: MemoryStore;
beforeEach(() => {
  store = new MemoryStore();
});

async function open(): Promise<SessionOwner> {
  const owner = new SessionOwner(store.open());
  await when(() => owner.id !== undefined);
  return owner;
}

test('remembers who is signed in after a restart, until there is another session', async () => {
  const first = await open();
  expect(first.id).toBeNull();
  await first.tokenApi.set('first');
  first.set(7);
  const { tokenApi } = await open();
  // Before signing in, the app stores the old token again to test the storage. That must not clear the id.
  await tokenApi.set('first');
  expect((await open()).id).toBe(7);
  await tokenApi.set('second');
  expect((await open()).id).toBe(UNNAMED);
  await tokenApi.set(null);
  expect((await open()).id).toBeNull();
});

test('finds a session whose owner an older version of the app did not store', async () => {
  store.write(StorageKey.KEY_TOKEN, 'old');
  expect((await open()).id).toBe(UNNAMED);
});
