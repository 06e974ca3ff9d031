import { join } from '../../core/utils/join';
import { once } from '../../core/utils/once';
import { LastActivity } from '../../modules/persistence/data/LastActivity';
import { StorageKey } from '../../modules/persistence/StorageKey';
import { StorageProxy } from '../../modules/persistence/StorageProxy';
import { TabHolder } from '../../modules/persistence/TabHolder';
import { storage as store } from '../../platform/storage';
import type { BackHandler } from '../backbutton/BackHandler';
import { DisplayModel } from '../display/DisplayModel';
import type { HomeFeatures } from '../home/HomeFeatures';
import { StatsModel } from '../stats/StatsModel';
import { setToast } from '../utils/EmailUtils';
import { AndroidBackButtonContext } from './AndroidBackButtonContext';
import { GameContext, type GameDependencies } from './GameContext';
import { HomeScreenContext } from './HomeScreenContext';
import { NavigationContext } from './NavigationContext';
import { OtherTabContext } from './OtherTabContext';
import { OverlayContext } from './OverlayContext';
import { SettingsContext } from './SettingsContext';
import { ToastContext } from './ToastContext';

/** What the app has besides the offline game. Each part may be missing. */
type Features = HomeFeatures &
  Pick<GameDependencies, 'energy' | 'logAnalytics' | 'showReport' | 'toggleStats'>;

/** Builds the app: each context is made when another one first needs it, and lives as long as the page. */
export class MainContext {
  readonly features: Features = {};

  constructor() {
    new OtherTabContext({ alert: this.overlayContext.alert, holder: this.tabHolder });
    void this.homeScreenContext;
    void this.statsModel;
    setToast(this.toastContext.simpleToast);
  }

  @once get navigationContext(): NavigationContext {
    return new NavigationContext({ primeDebounce: () => this.androidBackButtonContext.primeDebounce() });
  }

  @once get androidBackButtonContext(): AndroidBackButtonContext {
    return new AndroidBackButtonContext(this.navigationContext);
  }

  @once get displayModel(): DisplayModel {
    return new DisplayModel();
  }

  @once get tabHolder(): TabHolder {
    return new TabHolder();
  }

  @once get storage(): StorageProxy {
    return new StorageProxy({ store, holder: this.tabHolder });
  }

  @once get overlayContext(): OverlayContext {
    return new OverlayContext(join(this.navigationContext, this.androidBackButtonContext));
  }

  @once get toastContext(): ToastContext {
    const context = this;
    return new ToastContext(
      join(this.navigationContext, {
        get cardHeight() {
          return context.gameContext.roundContext.cardScaleModel.cardHeight;
        },
      }),
    );
  }

  @once get settingsContext(): SettingsContext {
    const context = this;
    const { overlayContext, storage } = this;
    return new SettingsContext(
      join(
        {
          storage,
          alert: overlayContext.alert,
          showOverlay: overlayContext.overlay,
          dismissOverlay: overlayContext.dismiss,
          get isGameInProgress() {
            return context.gameContext.isGameInProgress;
          },
          get isStoredGameKnown() {
            return context.gameContext.keeper.isStoredGameKnown;
          },
          quitGame: () => this.gameContext.quitGame(),
        },
        this.navigationContext,
      ),
    );
  }

  @once get gameContext(): GameContext {
    const { settingsContext, overlayContext, toastContext, storage, displayModel, androidBackButtonContext } =
      this;
    const own = {
      storage,
      displayModel,
      get isSettingsLoaded() {
        return settingsContext.model.isSettingsLoaded;
      },
      settings: settingsContext.settings,
      openSettings: settingsContext.openSettings,
      alert: overlayContext.alert,
      showToast: toastContext.simpleToast,
      hideToast: toastContext.hide,
      // What lies above the table goes first.
      onBackButton: (handler: BackHandler) =>
        androidBackButtonContext.onBackButton(() => !overlayContext.isOpen && handler()),
    };
    return new GameContext(join(own, this.features, this.navigationContext));
  }

  /** Keeps the statistics, whether or not anybody looks at them. */
  @once get statsModel(): StatsModel {
    const { gameContext, storage, settingsContext } = this;
    return new StatsModel(
      join({ storage, settings: settingsContext.settings }, gameContext, {
        get game() {
          return gameContext.runner.game;
        },
      }),
    );
  }

  @once get homeScreenContext(): HomeScreenContext {
    const { gameContext, settingsContext, overlayContext, toastContext, storage, displayModel } = this;
    const own = {
      displayModel,
      settings: settingsContext.settings,
      openSettings: settingsContext.openSettings,
      startGame: gameContext.startGame,
      loadGame: gameContext.loadGame,
      storageGameApi: gameContext.keeper.storageGameApi,
      storageLastActivityApi: storage.api(StorageKey.KEY_LAST_ACTIVITY, LastActivity),
      alert: overlayContext.alert,
      dismissAllAlerts: overlayContext.dismissAll,
      showToast: toastContext.simpleToast,
      onBackButton: this.androidBackButtonContext.onBackButton,
    };
    return new HomeScreenContext(join(own, this.features, this.navigationContext));
  }
}
