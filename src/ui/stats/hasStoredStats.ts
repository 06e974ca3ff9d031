import { action, observable } from 'mobx';
import { noop } from '../../core/utils/CallbackUtils';
import { StorageKey } from '../../modules/persistence/StorageKey';
import type { StorageProxy } from '../../modules/persistence/StorageProxy';

/**
 * Looks for statistics that earlier runs of the app have stored. The returned function tells whether there
 * are any. Its result is observable, and `false` until the storage has answered.
 */
export function hasStoredStats(storage: Pick<StorageProxy, 'getKeys'>): () => boolean {
  const isFound = observable.box(false);
  const onKeys = action((keys: readonly string[]) => isFound.set(keys.length > 0));
  storage.getKeys(StorageKey.KEY_GAME_STATS).then(onKeys, noop);
  return () => isFound.get();
}
