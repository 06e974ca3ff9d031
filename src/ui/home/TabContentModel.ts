import { action, computed, observableRef, reaction } from 'mobx';
import type { ReactElement } from 'react';
import { bind } from '../../core/utils/bind';
import * as CallbackUtils from '../../core/utils/CallbackUtils';
import type { LastActivity } from '../../modules/persistence/data/LastActivity';
import type { StorageApi } from '../../modules/persistence/StorageApi';
import { logEvent } from '../../platform/eventLog';
import type { ScreenID } from '../navigation/ScreenID';
import type { TabID } from '../navigation/TabID';

/** What must be ready before the online tab can be shown. */
export interface OnlineLobby {
  readonly isLobbyAccessible: boolean;
  /** Signs in with the saved account, if there is one. */
  readonly tryAuth: () => Promise<unknown>;
  readonly enterLobby: () => Promise<unknown>;
}

interface TabContentDependencies {
  readonly currentScreen: ScreenID | null;
  readonly currentTab: TabID;
  readonly setTab: (tab: TabID) => void;
  /**
   * Whether the user has just opened the app or returned to it. Tabs other than the start tab then open
   * without an animation.
   */
  readonly isJustReturned: boolean | undefined;
  readonly tabs: Readonly<Partial<Record<TabID, ReactElement>>>;
  /** The view that is shown while no tab is ready. */
  readonly nullTab: ReactElement;
  readonly online: OnlineLobby;
  readonly storageLastActivityApi: Pick<StorageApi<LastActivity>, 'set'>;
}

/** Decides which tab the home screen shows, and saves what the app should open with next time. */
export class TabContentModel {
  readonly dependencies: TabContentDependencies;
  /** Whether the online tab is not ready yet. */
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

  /** What the app should show at its next start. `undefined` keeps the saved value. */
  @computed get currentActivity(): LastActivity | undefined {
    const { currentScreen, currentTab } = this.dependencies;
    if (currentScreen === 'CLIENT_MATCH') return 'MULTIPLAYER_ROOM';
    // If users close the app during their first tutorial, they should see the start tab again.
    if (currentScreen === 'GAME_TUTORIAL') return undefined;
    return currentTab === 'MULTIPLAYER' || currentTab === 'SINGLE' ? currentTab : undefined;
  }

  /** Whether a new tab slides in. */
  get isAnimated(): boolean {
    return this.dependencies.isJustReturned === false || this.dependencies.currentTab === 'STARTUP';
  }

  @computed get isLobbyShown(): boolean {
    const { currentScreen, currentTab } = this.dependencies;
    return currentScreen === 'HOME' && currentTab === 'MULTIPLAYER';
  }

  /** Whether the app has tried to enter the lobby and failed. */
  @computed get isLobbyClosed(): boolean {
    return !this.dependencies.online.isLobbyAccessible && !this.isLoading;
  }

  @action setLoading(isLoading: boolean): void {
    this.isLoading = isLoading;
  }

  async #enterLobby(): Promise<void> {
    const { online } = this.dependencies;
    const attempt = ++this.#attempt;
    // If the app is still in the lobby, the online tab can be shown at once.
    this.setLoading(!online.isLobbyAccessible);
    await online.tryAuth().catch(CallbackUtils.noop);
    await online.enterLobby().catch(CallbackUtils.noop);
    CallbackUtils.defer(() => {
      // Ignore this call if the user has left the online tab and opened it again. The newer call continues.
      if (attempt === this.#attempt) this.setLoading(false);
    }, 2);
  }
}
