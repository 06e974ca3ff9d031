import { when } from 'mobx';
import type { ReactElement } from 'react';
import { AppError, type Failure } from '../../core/utils/AppError';
import { bind } from '../../core/utils/bind';
import { noop } from '../../core/utils/CallbackUtils';
import { bindWithOldValue } from '../../core/utils/ObservableUtils';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import type { GameStateData } from '../../modules/persistence/data/GameStateData';
import type { Invitation } from '../../modules/persistence/data/Invitation';
import type { LastActivity } from '../../modules/persistence/data/LastActivity';
import type { StorageApi } from '../../modules/persistence/StorageApi';
import { StoreError } from '../../modules/persistence/StoreError';
import type { SettingsDataProvider } from '../../modules/settings/SettingsDataProvider';
import { join } from '../../modules/utils/join';
import { once } from '../../modules/utils/once';
import { dropLink, launchLink, onLink } from '../../platform/links';
import { isConnected } from '../../platform/network';
import type { DisplayModel } from '../display/DisplayModel';
import type { HomeFeatures } from '../home/HomeFeatures';
import { HomeScreen } from '../home/HomeScreen';
import { NullTab } from '../home/NullTab';
import { readInvitation } from '../home/readInvitation';
import { SingleTab } from '../home/SingleTab';
import { StartupTab } from '../home/StartupTab';
import { TabContentModel } from '../home/TabContentModel';
import type { TabID } from '../navigation/TabID';
import { ROOM_NOT_FOUND, toColyseusString } from '../utils/ColyseusUtils';
import type { AndroidBackButtonContext } from './AndroidBackButtonContext';
import type { GameContext } from './GameContext';
import type { NavigationContext } from './NavigationContext';
import type { OverlayContext } from './OverlayContext';
import type { SettingsContext } from './SettingsContext';
import type { ToastContext } from './ToastContext';

interface HomeScreenDependencies
  extends HomeFeatures,
    Pick<
      NavigationContext,
      'currentScreen' | 'currentTab' | 'setTab' | 'setStartScreen' | 'registerComponent'
    >,
    Pick<GameContext, 'startGame' | 'loadGame'> {
  readonly displayModel: DisplayModel;
  readonly settings: SettingsDataProvider;
  readonly storageGameApi: Pick<StorageApi<GameStateData>, 'get'>;
  /** The id of the online table that the user can return to. */
  readonly storageRoomApi: Pick<StorageApi<string>, 'get'>;
  readonly storageInvitationApi: StorageApi<Invitation>;
  readonly storageLastActivityApi: StorageApi<LastActivity>;
  readonly isJustReturned: boolean | undefined;
  /** Whether the app is already in use in another browser tab. This one then saves nothing. */
  readonly isElsewhere: boolean;
  readonly openSettings: SettingsContext['openSettings'];
  readonly alert: OverlayContext['alert'];
  readonly dismissAllAlerts: OverlayContext['dismissAll'];
  readonly showToast: ToastContext['simpleToast'];
  readonly onBackButton: AndroidBackButtonContext['onBackButton'];
}

const texts = LanguageTranslations;

/** How long the start tab stays open after the tutorial has been started from it, in ms. */
const START_TAB_CLOSE_DELAY = 1000;

/** The home screen. Decides what the app opens with, and takes the user to the tables of invitations. */
export class HomeScreenContext {
  readonly dependencies: HomeScreenDependencies;
  /**
   * Aborted when the menu first replaces the online tab. After that, the app no longer chooses what to open,
   * and no longer offers the tutorial.
   */
  readonly #startup = new AbortController();

  constructor(dependencies: HomeScreenDependencies) {
    this.dependencies = dependencies;
    const { online, onBackButton, setTab } = dependencies;
    dependencies.registerComponent(
      'HOME',
      <HomeScreen display={dependencies.displayModel} model={this.tabModel} />,
    );
    void this.#chooseTab();
    this.#watchTabs();
    online.joinRoomSignal.listen((room) => void this.followInvitation({ room, pinCode: '' }));
    onLink((link) => void this.followInvitation(readInvitation(link)));
    const isOnlineOrQuestTab = () =>
      dependencies.currentTab === 'MULTIPLAYER' || dependencies.currentTab === 'DAILYQUEST';
    const onBack = () => {
      if (!isOnlineOrQuestTab() || dependencies.currentScreen !== 'HOME') return false;
      setTab('SINGLE');
      return true;
    };
    onBackButton(onBack, true, () => Number(isOnlineOrQuestTab()));
  }

  @once get tabModel(): TabContentModel {
    const { dependencies, tabs } = this;
    return new TabContentModel(
      join(dependencies, { tabs, nullTab: <NullTab onPress={this.setSingleTab} /> }),
    );
  }

  @once get tabs(): Readonly<Partial<Record<TabID, ReactElement>>> {
    const { dependencies } = this;
    const { online, quest, tutorial, settings } = dependencies;
    const menu = join(dependencies, {
      onPlayPractice: () => void dependencies.startGame(),
      navSettings: () => dependencies.openSettings(),
      onDailyQuest: () => void this.showDailyQuest(),
    });
    return {
      STARTUP: (
        <StartupTab
          onStartTutorial={() => tutorial.startTutorialGame('tutorial_startup')}
          settings={settings}
        />
      ),
      SINGLE: <SingleTab menu={menu} />,
      MULTIPLAYER: online.multiplayerTab,
      DAILYQUEST: quest.dailyQuestTab,
    };
  }

  readonly setSingleTab = (): void => this.dependencies.setTab('SINGLE');

  /** Continues the saved game or, if there is none, opens a tab. */
  readonly tryStartLocal = async (tab: TabID): Promise<void> => {
    const { storageGameApi, currentTab, setTab, loadGame, showToast } = this.dependencies;
    const game = await storageGameApi.get().catch((error) => {
      if (error instanceof StoreError) showToast(texts.TOAST_STORE_FAILED);
      return undefined;
    });
    // While the saved game was being read, the user may have opened the menu, and even started another game.
    if (this.#startup.signal.aborted || this.dependencies.currentTab !== currentTab) return;
    // The tab changes last, so that the menu doesn't flash up before the table.
    if (game) await loadGame(game);
    setTab(game ? 'SINGLE' : tab);
  };

  /**
   * Takes the user to the table of an invitation, or else back to their last online table. If that fails,
   * opens the lobby. Without a connection to the lobby, opens the menu.
   */
  readonly tryStartRoom = async (): Promise<void> => {
    const { online, storageRoomApi, storageInvitationApi, setTab } = this.dependencies;
    const invitation = await storageInvitationApi.get().catch(noop);
    try {
      if (!isConnected()) throw new AppError(0, 'Not connected to Internet');
      const room = invitation ?? (await storageRoomApi.get().catch(noop));
      if (room) await online.attemptOnline();
    } catch (error) {
      this.#tellRoomFailure(error as Failure, invitation !== undefined);
      // Without a connection to the lobby, its tab would only show the same error again.
      if (!online.isLobbyAccessible) return setTab('SINGLE');
    }
    setTab('MULTIPLAYER');
  };

  /** Takes the user to the table that a link or a notification is about, from anywhere in the app. */
  readonly followInvitation = async (invitation: Invitation | undefined): Promise<void> => {
    const { dependencies } = this;
    const { online, storageRoomApi } = dependencies;
    // This tab can't save the invitation while another one holds the game. The alert that says so stays open,
    // because it lets the user continue here.
    if (dependencies.isElsewhere) return;
    dependencies.dismissAllAlerts();
    if (!invitation) return;
    const { room } = invitation;
    const former = await storageRoomApi.get().catch(noop);
    if (online.isInMatch && former === room) {
      console.log(' ~~~ Already in this room ~~~');
      return;
    }
    if (online.isInMatch) {
      if (!(await online.mayLeaveFor(room))) return;
      online.quitGame();
      await when(() => dependencies.currentScreen === 'HOME');
    }
    await this.#remember(invitation);
    if (dependencies.currentTab === 'NONE') console.log('~~~ App is starting ~~~');
    else await this.tryStartRoom();
  };

  /** Opens the quest of the day. Users who have already had a quest must sign in first. */
  readonly showDailyQuest = async (): Promise<void> => {
    const { online, quest, setTab } = this.dependencies;
    // While the user is waiting, no tab is open. They can return to the menu by tapping the screen.
    const isGivenUp = () => this.dependencies.currentTab !== 'NONE';
    setTab('NONE');
    try {
      const isOpen = quest.dailyQuestStatus.type === 'FirstTime' || (await online.hasSession());
      if (!isOpen) await online.auth();
      if (!isGivenUp()) setTab('DAILYQUEST');
    } catch {
      // The user already knows why the quests can't be opened.
      if (!isGivenUp()) setTab('SINGLE');
    }
  };

  /** Chooses what the app opens with, unless the user has already opened a tab. */
  async #chooseTab(): Promise<void> {
    const { dependencies } = this;
    const { online, quest, setTab } = dependencies;
    const activity = await this.#findLastActivity().catch(() => undefined);
    if (this.#startup.signal.aborted) return;

    const { type } = quest.dailyQuestStatus;
    const isQuestOver = type === 'RequiresConfirm' || (type === 'TimeUp' && isConnected());
    const isResultDue = isQuestOver && (await online.hasSession().catch(() => false));
    if (dependencies.currentTab !== 'NONE') return;
    if (isResultDue) {
      setTab('DAILYQUEST');
    } else if (isQuestOver) {
      await this.tryStartLocal('SINGLE');
    } else if (activity === 'MULTIPLAYER_ROOM' && !dependencies.isElsewhere) {
      await this.tryStartRoom();
    } else if (activity === 'MULTIPLAYER' || activity === 'MULTIPLAYER_ROOM') {
      setTab('MULTIPLAYER');
    } else {
      await this.tryStartLocal(activity ? 'SINGLE' : 'STARTUP');
    }
  }

  async #findLastActivity(): Promise<LastActivity> {
    const { setStartScreen, quest, storageLastActivityApi } = this.dependencies;
    await setStartScreen('HOME');
    const invitation = readInvitation(launchLink);
    if (invitation) {
      await this.#remember(invitation);
      // This line is only reached if the invitation has been saved. If the app is in use in another browser
      // tab, saving fails, and the link stays in the URL. It is followed when the user continues in this tab,
      // because the page then reloads.
      dropLink();
    }
    await when(() => quest.dailyQuestStatus.type !== 'Loading');
    return storageLastActivityApi.get();
  }

  async #remember(invitation: Invitation): Promise<void> {
    const { storageInvitationApi, storageLastActivityApi } = this.dependencies;
    await storageInvitationApi.set(invitation);
    await storageLastActivityApi.set('MULTIPLAYER_ROOM');
  }

  /** Guides new users from the start tab to the tutorial and the menu. */
  #watchTabs(): void {
    const { dependencies } = this;
    const { tutorial } = dependencies;
    const { signal } = this.#startup;
    const stops = [
      bindWithOldValue(
        () => dependencies.currentTab,
        (tab, previous) => {
          if (previous === 'MULTIPLAYER' && tab === 'SINGLE') this.#startup.abort();
          if (previous === 'STARTUP' && tab !== previous && !tutorial.isTutorialAttempted) {
            this.#offerTutorial();
          }
        },
      ),
      bind(
        () => tutorial.isTutorialAttempted,
        (isAttempted) => {
          if (isAttempted && dependencies.currentTab === 'STARTUP')
            setTimeout(this.setSingleTab, START_TAB_CLOSE_DELAY);
        },
      ),
    ];
    signal.addEventListener('abort', () => {
      for (const stop of stops) stop();
    });
  }

  #offerTutorial(): void {
    this.dependencies.alert({
      title: texts.ALERT_TUTORIAL_SKIPPED_TITLE,
      text: texts.ALERT_TUTORIAL_SKIPPED_TEXT,
      okButton: {
        label: texts.BUTTON_TUTORIAL_TITLE,
        callback: () => this.dependencies.tutorial.startTutorialGame('tutorial_alert'),
      },
      cancelButton: { label: texts.BUTTON_SKIP },
    });
  }

  #tellRoomFailure({ code, message }: Failure, isInvited: boolean): void {
    // These error codes mean that the user already knows the reason. For example, they have closed the
    // sign-in form.
    if (code === 401 || code === 403) return;
    this.dependencies.alert({
      title: texts.ERROR_ROOM_ENTER_HEADER,
      text:
        isInvited && code === ROOM_NOT_FOUND
          ? texts.ERROR_INVITATION_OVER
          : toColyseusString({ code, message }),
      okButton: { label: texts.BUTTON_CONTINUE },
    });
  }
}
