import { when } from 'mobx';
import { text } from '../../common/json/kinds';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import { GameStateData } from '../../modules/persistence/data/GameStateData';
import { Invitation } from '../../modules/persistence/data/Invitation';
import { LastActivity } from '../../modules/persistence/data/LastActivity';
import { StorageKey } from '../../modules/persistence/StorageKey';
import { StorageProxy } from '../../modules/persistence/StorageProxy';
import { TabHolder } from '../../modules/persistence/TabHolder';
import { join, vary } from '../../modules/utils/join';
import { once } from '../../modules/utils/once';
import { pick } from '../../modules/utils/pick';
import { onNextFrame } from '../../platform/nextFrame';
import { whenPicturesLoaded } from '../../platform/pictures';
import { storage as store } from '../../platform/storage';
import { ServerClock } from '../api/ServerClock';
import { SessionOwner } from '../client/account/SessionOwner';
import { DailyQuestModel } from '../dailyquest/DailyQuestModel';
import { DisplayModel } from '../display/DisplayModel';
import { ReturnModel } from '../feature/ReturnModel';
import { hasStoredStats } from '../stats/hasStoredStats';
import { setToast } from '../utils/EmailUtils';
import { Late } from '../utils/Late';
import { wrapThrobber } from '../utils/ThrobberUtils';
import { AndroidBackButtonContext } from './AndroidBackButtonContext';
import type { FeaturesContext } from './FeaturesContext';
import { HomeScreenContext } from './HomeScreenContext';
import { lateHomeFeatures } from './lateHomeFeatures';
import { NavigationContext } from './NavigationContext';
import { OtherTabContext } from './OtherTabContext';
import { OverlayContext } from './OverlayContext';
import { SettingsContext } from './SettingsContext';
import { ToastContext } from './ToastContext';

/**
 * Creates the home screen and everything that it needs. Each context is created when it is first used, and
 * stays until the page is closed. `FeaturesContext` creates the rest of the app.
 */
export class MainContext {
  /** The rest of the app. It is loaded after the first screen has appeared, or earlier if `get` is called. */
  readonly features = new Late<FeaturesContext>(async () => {
    const { FeaturesContext } = await import('./FeaturesContext');
    return new FeaturesContext(this);
  });

  /** Resolves when the code of the games and the pictures of the cards are loaded, or loading has failed. */
  readonly readyToPlay: Promise<void>;

  constructor() {
    const { features } = this;
    new OtherTabContext({
      alert: this.overlayContext.alert,
      holder: this.tabHolder,
      get roundNum() {
        return features.now?.gameContext.runner.game.roundNum;
      },
    });
    void this.homeScreenContext;
    setToast(this.toastContext.simpleToast);
    const { navigationContext: shown } = this;
    // The app opens with the home screen or a table. The home screen stays empty until a tab is chosen.
    const isAnythingShown = () =>
      shown.currentScreen === 'HOME' ? shown.currentTab !== 'NONE' : shown.currentScreen !== null;
    this.readyToPlay = when(isAnythingShown)
      .then(() => new Promise<void>(onNextFrame))
      .then(() => this.#fetchFeatures())
      .then(whenPicturesLoaded);
  }

  /** Waits until the rest of the app is loaded. If that fails, tells the user and returns `undefined`. */
  async #fetchFeatures(loading = this.features.get()): Promise<FeaturesContext | undefined> {
    try {
      return await loading;
    } catch (error) {
      console.warn('WARN: the games could not be fetched', error);
      this.toastContext.simpleToast(LanguageTranslations.TOAST_FETCH_FAILED);
      return undefined;
    }
  }

  /**
   * Like `#fetchFeatures`, but shows the busy indicator, so that the user can't press the same button again.
   */
  readonly #openFeatures = () => this.#fetchFeatures(wrapThrobber(this.features.get()));

  @once get navigationContext(): NavigationContext {
    return new NavigationContext({ primeDebounce: () => this.androidBackButtonContext.primeDebounce() });
  }

  @once get androidBackButtonContext(): AndroidBackButtonContext {
    return new AndroidBackButtonContext(this.navigationContext);
  }

  @once get displayModel(): DisplayModel {
    return new DisplayModel();
  }

  @once get returnModel(): ReturnModel {
    return new ReturnModel();
  }

  @once get tabHolder(): TabHolder {
    return new TabHolder();
  }

  @once get storage(): StorageProxy {
    return new StorageProxy({ store, holder: this.tabHolder });
  }

  @once get sessionOwner(): SessionOwner {
    return new SessionOwner(this.storage);
  }

  @once get serverClock(): ServerClock {
    return new ServerClock(this.storage);
  }

  @once get overlayContext(): OverlayContext {
    return new OverlayContext(join(this.navigationContext, this.androidBackButtonContext));
  }

  @once get toastContext(): ToastContext {
    return new ToastContext(this.navigationContext);
  }

  @once get settingsContext(): SettingsContext {
    const { overlayContext, storage, features } = this;
    return new SettingsContext(
      vary(this.navigationContext, {
        storage,
        alert: overlayContext.alert,
        showOverlay: overlayContext.overlay,
        dismissOverlay: overlayContext.dismiss,
        get isGameInProgress() {
          return features.now?.gameContext.isGameInProgress ?? false;
        },
        get isStoredGameKnown() {
          return features.now?.gameContext.keeper.isStoredGameKnown ?? false;
        },
        quitGame: async () => (await features.get()).gameContext.quitGame(),
        navigateToAbout: async () => (await this.#openFeatures())?.home.navAbout(),
      }),
    );
  }

  /**
   * The quest of the day. It is part of this context because the home screen shows its state from the start.
   */
  @once get dailyQuestModel(): DailyQuestModel {
    const { storage, sessionOwner, serverClock, features } = this;
    const daily = async () => (await features.get()).apiProxy.daily;
    return new DailyQuestModel({
      storage,
      sessionOwner,
      serverClock,
      createNewQuest: async () => (await daily()).createNewQuest(),
      recoverCurrentQuestData: async (withPenalty) =>
        (await daily()).recoverCurrentQuestData({ withPenalty }),
    });
  }

  @once get homeScreenContext(): HomeScreenContext {
    const { settingsContext, overlayContext, toastContext, storage, displayModel, returnModel, tabHolder } =
      this;
    const own = {
      displayModel,
      settings: settingsContext.settings,
      openSettings: settingsContext.openSettings,
      startGame: async () => (await this.#openFeatures())?.gameContext.startGame(),
      loadGame: async (game?: GameStateData) => (await this.#fetchFeatures())?.gameContext.loadGame(game),
      storageGameApi: storage.api(StorageKey.KEY_GAME_STATE, GameStateData),
      storageRoomApi: storage.api(StorageKey.KEY_ROOM, text),
      storageInvitationApi: storage.api(StorageKey.KEY_INVITATION, Invitation),
      storageLastActivityApi: storage.api(StorageKey.KEY_LAST_ACTIVITY, LastActivity),
      alert: overlayContext.alert,
      dismissAllAlerts: overlayContext.dismissAll,
      showToast: toastContext.simpleToast,
      onBackButton: this.androidBackButtonContext.onBackButton,
    };
    const { features, dailyQuestModel } = this;
    const homeFeatures = lateHomeFeatures({
      features,
      dailyQuestModel,
      hasStoredStats: hasStoredStats(storage),
      fetchFeatures: () => this.#fetchFeatures(),
      openFeatures: this.#openFeatures,
    });
    const state = join(pick(returnModel, 'isJustReturned'), pick(tabHolder, 'isElsewhere'));
    return new HomeScreenContext(join(vary(this.navigationContext, own), state, homeFeatures));
  }
}
