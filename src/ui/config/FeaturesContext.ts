import * as CountService from '../../core/generator/CountService';
import { join, vary } from '../../modules/utils/join';
import { once } from '../../modules/utils/once';
import { pick } from '../../modules/utils/pick';
import { ads } from '../../platform/ads';
import { ApiProxy } from '../api/ApiProxy';
import type { BackHandler } from '../backbutton/BackHandler';
import { ExternalConfig } from '../feature/ExternalConfig';
import { NetworkModel } from '../feature/NetworkModel';
import type { HomeFeatures } from '../home/HomeFeatures';
import { NotificationHandler } from '../notification/NotificationHandler';
import { AboutScreenContext } from './AboutScreenContext';
import { AdsContext } from './AdsContext';
import { AnalyticsContext } from './AnalyticsContext';
import { ClientContext } from './client/ClientContext';
import { DailyQuestContext } from './dailyquest/DailyQuestContext';
import { EnergyContext } from './EnergyContext';
import { GameContext } from './GameContext';
import { KnowledgeContext } from './KnowledgeContext';
import type { MainContext } from './MainContext';
import { ProTipContext } from './ProTipContext';
import { ReportContext } from './ReportContext';
import { RewardContext } from './RewardContext';
import { StatsContext } from './StatsContext';
import { TutorialGameContext } from './tutorial/TutorialGameContext';

/**
 * Creates the rest of the app: the games, the bots and what talks to a server. Its code is downloaded
 * separately, at the latest once the first screen is visible. `main` has what the home screen itself needs.
 */
export class FeaturesContext {
  readonly main: MainContext;

  constructor(main: MainContext) {
    this.main = main;
    // These parts have work to do before the user opens them. For example, the card table loads the pictures
    // of the cards.
    void this.gameContext.roundContext;
    void this.statsContext;
    void this.proTipContext;
    void this.clientContext;
    void this.dailyQuestContext;
    void this.analyticsContext;
    void this.aboutScreenContext;
    // Computes in the background how many tricks the cards of a suit may take. Otherwise bots would have to
    // wait for this during a game.
    setTimeout(CountService.unpack, 1000);
  }

  /**
   * What the home screen leads to, apart from the offline game. What is added here must also be added to
   * `lateHomeFeatures`.
   */
  @once get home(): HomeFeatures {
    const context = this;
    const { clientContext: online, externalConfig } = this;
    return {
      showKnowledge: () => this.knowledgeContext.showKnowledge(),
      online,
      quest: this.dailyQuestContext,
      reward: this.rewardContext,
      energyView: this.energyContext.energyView,
      tutorial: this.tutorialContext,
      get isDev() {
        return externalConfig.isDev;
      },
      get navStats() {
        const { isShowStats, openStats } = context.statsContext;
        return isShowStats ? openStats : undefined;
      },
      navAbout: () => void this.main.navigationContext.navigateTo('ABOUT'),
    };
  }

  @once get networkModel(): NetworkModel {
    return new NetworkModel();
  }

  @once get externalConfig(): ExternalConfig {
    return new ExternalConfig();
  }

  @once get apiProxy(): ApiProxy {
    const { externalConfig, main } = this;
    const { sessionOwner, serverClock } = main;
    const own = { storageTokenApi: sessionOwner.tokenApi, serverClock };
    return new ApiProxy(join(own, pick(externalConfig, 'env')));
  }

  @once get notificationHandler(): NotificationHandler {
    return new NotificationHandler(this.shell);
  }

  /** What the tables and most windows need from the app. */
  @once private get shell() {
    const {
      settingsContext,
      overlayContext,
      toastContext,
      storage,
      displayModel,
      navigationContext,
      androidBackButtonContext,
    } = this.main;
    return vary(navigationContext, {
      storage,
      displayModel,
      settings: settingsContext.settings,
      openSettings: settingsContext.openSettings,
      alert: overlayContext.alert,
      showOverlay: overlayContext.overlay,
      dismissOverlay: overlayContext.dismiss,
      showToast: toastContext.simpleToast,
      hideToast: toastContext.hide,
      // If a window or an alert is open, Back closes that first.
      onBackButton: (handler: BackHandler, last?: boolean, countOpen?: () => number) =>
        androidBackButtonContext.onBackButton(() => !overlayContext.isOpen && handler(), last, countOpen),
    });
  }

  @once get gameContext(): GameContext {
    const { settingsContext } = this.main;
    const own = {
      energy: this.energyContext,
      logAnalytics: this.analyticsContext.model.log,
      showReport: () => this.reportContext.showReport(),
      toggleStats: () => this.statsContext.openStats(),
    };
    return new GameContext(join(own, pick(settingsContext.model, 'isSettingsLoaded'), this.shell));
  }

  @once get tutorialContext(): TutorialGameContext {
    return new TutorialGameContext(this.shell);
  }

  @once get clientContext(): ClientContext {
    const { apiProxy: api, notificationHandler: notification, networkModel, shell, main } = this;
    const { dismissAll: dismissAllOverlays } = main.overlayContext;
    const setSingleTab = () => main.navigationContext.setTab('SINGLE');
    const { log: logAnalytics } = this.analyticsContext.model;
    const { sessionOwner, serverClock } = main;
    const own = {
      api,
      notification,
      sessionOwner,
      serverClock,
      dismissAllOverlays,
      setSingleTab,
      logAnalytics,
    };
    const device = join(networkModel, main.returnModel, pick(main.tabHolder, 'isElsewhere'));
    return new ClientContext(vary(join(device, shell), own));
  }

  @once get dailyQuestContext(): DailyQuestContext {
    const {
      apiProxy: api,
      notificationHandler: notification,
      clientContext,
      energyContext,
      networkModel,
      shell,
      main,
    } = this;
    const { auth, tryAuth, sessionContext } = clientContext;
    const { signInAnew } = sessionContext;
    const own = {
      model: main.dailyQuestModel,
      api,
      notification,
      dismissAllAlerts: main.overlayContext.dismissAll,
      get isTokenSet() {
        return sessionContext.authContext.isSessionKnown ? clientContext.isTokenSet : undefined;
      },
      auth,
      signInAnew,
      tryAuth,
      rewardEnergy: energyContext.rewardEnergy,
    };
    return new DailyQuestContext(vary(join(pick(networkModel, 'canLoadRequests'), shell), own));
  }

  @once get analyticsContext(): AnalyticsContext {
    return new AnalyticsContext(this.shell);
  }

  @once get reportContext(): ReportContext {
    const { shell, gameContext, adsContext, analyticsContext } = this;
    const own = {
      get adsData() {
        return adsContext?.analyticsModel.adsData;
      },
    };
    return new ReportContext(join(own, pick(gameContext.runner, 'game'), analyticsContext.model, shell));
  }

  @once get aboutScreenContext(): AboutScreenContext {
    const provideFeedback = () => this.reportContext.provideFeedback();
    return new AboutScreenContext(vary(this.main.navigationContext, { provideFeedback }));
  }

  /** Shows advertisements. `undefined` if this installation has none. */
  @once get adsContext(): AdsContext | undefined {
    const { shell, networkModel, apiProxy, main } = this;
    const own = {
      getAdsKeywords: () => apiProxy.config.getAdsKeywords(),
      onBackButton: main.androidBackButtonContext.onBackButton,
    };
    return ads && new AdsContext(vary(join(shell, networkModel, { ads }), own));
  }

  @once get energyContext(): EnergyContext {
    const context = this;
    const own = {
      get requestAds() {
        return context.adsContext?.requestAds;
      },
      get spinWheel() {
        return context.rewardContext.spinWheel;
      },
    };
    return new EnergyContext(join(this.shell, own));
  }

  @once get rewardContext(): RewardContext {
    const { shell, energyContext } = this;
    const own = join(pick(energyContext, 'energyView'), pick(energyContext.dependencies, 'requestAds'));
    return new RewardContext(join(shell, energyContext.model, own));
  }

  @once get statsContext(): StatsContext {
    const { gameContext, shell } = this;
    const game = join(
      pick(gameContext.runner, 'game'),
      pick(gameContext, 'isGameComplete', 'resultsByRound'),
    );
    return new StatsContext(join(game, shell));
  }

  @once get knowledgeContext(): KnowledgeContext {
    const { tutorialContext, main } = this;
    const { storage, overlayContext, toastContext, navigationContext, androidBackButtonContext } = main;
    const own = {
      storage,
      get isAlertOpen() {
        return overlayContext.alertModel.topAlert !== undefined;
      },
      showOverlay: overlayContext.overlay,
      showToast: toastContext.simpleToast,
      onBackButton: androidBackButtonContext.onBackButton,
      startTutorialGame: tutorialContext.startTutorialGame,
    };
    return new KnowledgeContext(vary(navigationContext, own));
  }

  @once get proTipContext(): ProTipContext {
    const { dailyQuestContext } = this;
    const { storage, settingsContext, toastContext, navigationContext } = this.main;
    const own = { storage, showToast: toastContext.componentToast, hideToast: toastContext.hideComponents };
    const quest = pick(dailyQuestContext, 'dailyQuestStatus', 'questFinishConfirmed');
    const settings = pick(settingsContext.settings, 'dealSpecials');
    return new ProTipContext(join(vary(navigationContext, own), quest, settings, this.energyContext.model));
  }
}
