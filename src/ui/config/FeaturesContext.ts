import * as CountService from '../../core/generator/CountService';
import { join, vary } from '../../core/utils/join';
import { once } from '../../core/utils/once';
import type { BackHandler } from '../backbutton/BackHandler';
import type { HomeFeatures } from '../home/HomeFeatures';
import { StatsModel } from '../stats/StatsModel';
import { GameContext, type GameDependencies } from './GameContext';
import type { MainContext } from './MainContext';

/** What the offline game uses of its neighbours. Each may be missing. */
type GameCompany = Pick<GameDependencies, 'energy' | 'logAnalytics' | 'showReport' | 'toggleStats'>;

/**
 * All that lies behind the home screen: the tables, the bots, what talks to servers. It is fetched once the home
 * screen stands, and reaches the screen's own parts through `main`.
 */
export class FeaturesContext {
  readonly main: MainContext;

  constructor(main: MainContext) {
    this.main = main;
    // The table fetches the pictures of the chosen deck, also while nobody plays.
    void this.gameContext.roundContext;
    void this.statsModel;
    // What the bots know of hands is worked out in the pauses.
    setTimeout(CountService.unpack, 1000);
  }

  /** What the home screen leads to. Each door needs its place in `homeDoors` as well. */
  @once get home(): HomeFeatures {
    return {};
  }

  @once get gameContext(): GameContext {
    const {
      settingsContext,
      overlayContext,
      toastContext,
      storage,
      displayModel,
      navigationContext,
      androidBackButtonContext,
    } = this.main;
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
      onBackButton: (handler: BackHandler, last?: boolean, countOpen?: () => number) =>
        androidBackButtonContext.onBackButton(() => !overlayContext.isOpen && handler(), last, countOpen),
    };
    return new GameContext(join(vary(navigationContext, own), this.gameCompany));
  }

  @once get gameCompany(): GameCompany {
    return {};
  }

  /** Keeps the statistics, whether or not anybody looks at them. */
  @once get statsModel(): StatsModel {
    const { gameContext } = this;
    const { storage, settingsContext } = this.main;
    return new StatsModel(
      join({ storage, settings: settingsContext.settings }, gameContext, {
        get game() {
          return gameContext.runner.game;
        },
      }),
    );
  }
}
