import { action, observableRef } from 'mobx';
import { StorageKey } from '../../modules/persistence/StorageKey';
import type { StorageProxy } from '../../modules/persistence/StorageProxy';

/** Whether there were statistics when the app started. */
export class StoredStats {
  @observableRef accessor isThere = false;

  constructor(storage: Pick<StorageProxy, 'getKeys'>) {
    storage.getKeys(StorageKey.KEY_GAME_STATS).then(
      action((keys) => {
        this.isThere = keys.length > 0;
      }),
      () => {},
    );
  }
}
