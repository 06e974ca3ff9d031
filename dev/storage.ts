/** An empty page that makes the storage available to tests and to the browser's console. */
import { StorageProxy } from '../src/modules/persistence/StorageProxy';
import { TabHolder } from '../src/modules/persistence/TabHolder';
import * as appState from '../src/platform/appState';
import { storage as store } from '../src/platform/storage';

declare global {
  var storage: StorageProxy;
  var holder: TabHolder;
  var onAppState: typeof appState.onAppState;
}

globalThis.holder = new TabHolder();
globalThis.storage = new StorageProxy({ store, holder });
globalThis.onAppState = appState.onAppState;
