import * as CountService from '../../core/generator/CountService';
import { join, vary } from '../../core/utils/join';
import { once } from '../../core/utils/once';
import type { BackHandler } from '../backbutton/BackHandler';
import type { HomeFeatures } from '../home/HomeFeatures';
import { GameContext, type GameDependencies } from './GameContext';
import { KnowledgeContext } from './KnowledgeContext';
import type { MainContext } from './MainContext';
import { ProTipContext } from './ProTipContext';
import { StatsContext } from './StatsContext';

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
    void this.statsContext;
    void this.proTipContext;
    // What the bots know of hands is worked out in the pauses.
    setTimeout(CountService.unpack, 1000);
  }

  /** What the home screen leads to. Each door needs its place in `homeDoors` as well. */
  @once get home(): HomeFeatures {
    const context = this;
    return {
      showKnowledge: () => this.knowledgeContext.showKnowledge(),
      get navStats() {
        const { isShowStats, openStats } = context.statsContext;
        return isShowStats ? openStats : undefined;
      },
    };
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
    return { toggleStats: () => this.statsContext.openStats() };
  }

  @once get statsContext(): StatsContext {
    const { gameContext, main } = this;
    const { storage, settingsContext, overlayContext, navigationContext } = main;
    const own = {
      storage,
      settings: settingsContext.settings,
      alert: overlayContext.alert,
      showOverlay: overlayContext.overlay,
      dismissOverlay: overlayContext.dismiss,
      get game() {
        return gameContext.runner.game;
      },
      get isGameComplete() {
        return gameContext.isGameComplete;
      },
      get resultsByRound() {
        return gameContext.resultsByRound;
      },
    };
    return new StatsContext(vary(navigationContext, own));
  }

  @once get knowledgeContext(): KnowledgeContext {
    const { home, main } = this;
    const { storage, overlayContext, toastContext, navigationContext, androidBackButtonContext } = main;
    const own = {
      storage,
      get isAlertOpen() {
        return overlayContext.alertModel.topAlert !== undefined;
      },
      showOverlay: overlayContext.overlay,
      showToast: toastContext.simpleToast,
      onBackButton: androidBackButtonContext.onBackButton,
      get startTutorialGame() {
        return home.tutorial?.startTutorialGame;
      },
    };
    return new KnowledgeContext(vary(navigationContext, own));
  }

  /** Tips on quests and energy come once these are handed over here. */
  @once get proTipContext(): ProTipContext {
    const { storage, settingsContext, toastContext, navigationContext } = this.main;
    const own = {
      storage,
      get dealSpecials() {
        return settingsContext.settings.dealSpecials;
      },
      showToast: toastContext.componentToast,
      hideToast: toastContext.hide,
    };
    return new ProTipContext(vary(navigationContext, own));
  }
}
