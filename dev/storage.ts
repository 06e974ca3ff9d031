import { StorageProxy } from '../src/modules/persistence/StorageProxy';
import { TabHolder } from '../src/modules/persistence/TabHolder';
import { storage as store } from '../src/platform/storage';

declare global {
  var storage: StorageProxy;
  var holder: TabHolder;
}

globalThis.holder = new TabHolder();
globalThis.storage = new StorageProxy({ store, holder });
