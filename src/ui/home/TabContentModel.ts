import { action, computed, observableRef, reaction } from 'mobx';
import type { ReactElement } from 'react';
import { bind } from '../../core/utils/bind';
import * as CallbackUtils from '../../core/utils/CallbackUtils';
import type { LastActivity } from '../../modules/persistence/data/LastActivity';
import type { StorageApi } from '../../modules/persistence/StorageApi';
import { logEvent } from '../../platform/eventLog';
import type { ScreenID } from '../navigation/ScreenID';
import type { TabID } from '../navigation/TabID';

/** What the multiplayer tab needs before it can be shown. */
export interface OnlineLobby {
  readonly isLobbyAccessible: boolean;
  /** Logs in with the stored account, when there is one. */
  readonly tryAuth: () => Promise<unknown>;
  readonly enterLobby: () => Promise<unknown>;
}

interface TabContentDependencies {
  readonly currentScreen: ScreenID | null;
  readonly currentTab: TabID;
  readonly setTab: (tab: TabID) => void;
  /** True for a moment after the app has started or come back, when tabs change without moving. */
  readonly isJustReturned: boolean | undefined;
  /** The tabs that the app has. */
  readonly tabs: Readonly<Partial<Record<TabID, ReactElement>>>;
  /** Stands where no tab is ready. */
  readonly nullTab: ReactElement;
  readonly online: OnlineLobby;
  readonly storageLastActivityApi: Pick<StorageApi<LastActivity>, 'set'>;
}

/** Which content the home screen shows, and what the app opens with at its next start. */
export class TabContentModel {
  readonly dependencies: TabContentDependencies;
  /** The multiplayer tab is being prepared. */
  @observableRef accessor isLoading = true;
  #attempt = 0;

  constructor(dependencies: TabContentDependencies) {
    this.dependencies = dependencies;
    reaction(
      () => dependencies.currentTab,
      (tab) => logEvent('screen_view', { screen_name: tab, screen_class: 'TAB' }),
    );
    reaction(
      () => this.isLobbyShown,
      (isShown) => isShown && void this.#enterLobby(),
    );
    bind(
      () => this.currentActivity,
      (activity) => activity && dependencies.storageLastActivityApi.set(activity).catch(CallbackUtils.noop),
    );
    reaction(
      () => this.isLobbyClosed,
      (isClosed) => isClosed && this.isLobbyShown && dependencies.setTab('SINGLE'),
    );
  }

  @computed get tabContent(): ReactElement {
    const { currentTab, tabs, nullTab } = this.dependencies;
    if (currentTab === 'MULTIPLAYER' && this.isLoading) return nullTab;
    return tabs[currentTab] ?? nullTab;
  }

  /** Nothing where the last one is to be remembered. */
  @computed get currentActivity(): LastActivity | undefined {
    const { currentScreen, currentTab } = this.dependencies;
    if (currentScreen === 'CLIENT_MATCH') return 'MULTIPLAYER_ROOM';
    // Who is torn out of his first lesson is to find the way into it again.
    if (currentScreen === 'GAME_TUTORIAL') return undefined;
    return currentTab === 'MULTIPLAYER' || currentTab === 'SINGLE' ? currentTab : undefined;
  }

  /** Tabs slide in. */
  get isAnimated(): boolean {
    return this.dependencies.isJustReturned === false || this.dependencies.currentTab === 'STARTUP';
  }

  @computed get isLobbyShown(): boolean {
    const { currentScreen, currentTab } = this.dependencies;
    return currentScreen === 'HOME' && currentTab === 'MULTIPLAYER';
  }

  /** The way to the lobby has been tried in vain. */
  @computed get isLobbyClosed(): boolean {
    return !this.dependencies.online.isLobbyAccessible && !this.isLoading;
  }

  @action setLoading(isLoading: boolean): void {
    this.isLoading = isLoading;
  }

  async #enterLobby(): Promise<void> {
    const { online } = this.dependencies;
    const attempt = ++this.#attempt;
    // Whoever comes back to an open lobby need not wait.
    this.setLoading(!online.isLobbyAccessible);
    await online.tryAuth().catch(CallbackUtils.noop);
    await online.enterLobby().catch(CallbackUtils.noop);
    CallbackUtils.defer(() => {
      // The user may have gone and come again meanwhile: then the later attempt decides.
      if (attempt === this.#attempt) this.setLoading(false);
    }, 2);
  }
}
