import { ConventionData } from '../../../common/data/ConventionData';
import { bind } from '../../../core/utils/bind';
import * as StateTurnUtils from '../../../core/utils/StateTurnUtils';
import type { SettingsDataProvider } from '../../../modules/settings/SettingsDataProvider';
import { join, vary } from '../../../modules/utils/join';
import { once } from '../../../modules/utils/once';
import { pick } from '../../../modules/utils/pick';
import { crashReporter } from '../../../platform/crashReporter';
import type { ConnectionError } from '../../client/ConnectionError';
import type { MatchModel } from '../../client/match/MatchModel';
import type { MatchRatingTrackingModel } from '../../client/match/MatchRatingTrackingModel';
import type { MatchUsersModel } from '../../client/match/MatchUsersModel';
import { RoundBuilder } from '../../client/round/RoundBuilder';
import type { DisplayModel } from '../../display/DisplayModel';
import { DrawerModel } from '../../game/DrawerModel';
import { GameScreen } from '../../game/GameScreen';
import type { AndroidBackButtonContext } from '../AndroidBackButtonContext';
import type { NavigationContext } from '../NavigationContext';
import type { OverlayContext } from '../OverlayContext';
import type { ToastContext } from '../ToastContext';
import type { ChatContext } from './ChatContext';
import { PoolContext } from './PoolContext';
import { RoundContext } from './RoundContext';
import { SideMenuContext } from './SideMenuContext';

interface GameDependencies
  extends Pick<NavigationContext, 'currentScreen' | 'registerComponent' | 'navigateTo'>,
    Pick<ChatContext, 'chatAvailability' | 'openChat' | 'tableWidth'> {
  readonly matchModel: MatchModel;
  readonly users: MatchUsersModel;
  readonly ratingTracking: MatchRatingTrackingModel;
  readonly settings: SettingsDataProvider;
  readonly displayModel: DisplayModel;
  readonly alert: OverlayContext['alert'];
  readonly showToast: ToastContext['simpleToast'];
  readonly hideToast: ToastContext['hide'];
  /**
   * Registers a handler for the Back button. It is only called while no window or alert covers the screen.
   */
  readonly onBackButton: AndroidBackButtonContext['onBackButton'];
  readonly quitGame: () => void;
  /** Tells the server that the user is ready for the next deal. */
  readonly sendConfirm: () => void;
  readonly onError: (error: ConnectionError) => void;
  readonly logAnalyticsGameComplete: (score: number) => void;
  readonly reportProblem: () => void;
}

/**
 * The screen of an online game: the card table, the menu to its left and the score sheet to its right. The
 * game itself is played and stored on the server.
 */
export class GameContext {
  readonly dependencies: GameDependencies;

  constructor(dependencies: GameDependencies) {
    this.dependencies = dependencies;
    void this.roundContext;
    bind(
      () => dependencies.currentScreen === 'CLIENT_MATCH',
      (isShown) => isShown && this.#prepareCrashReport(),
    );
  }

  @once get poolContext(): PoolContext {
    return new PoolContext(join({ values: this.dependencies.matchModel.values }, this.dependencies));
  }

  @once get roundBuilder(): RoundBuilder {
    const { matchModel, users } = this.dependencies;
    return new RoundBuilder(vary(matchModel, { users }));
  }

  @once get roundContext(): RoundContext {
    const { dependencies, roundBuilder } = this;
    const { matchModel, users } = dependencies;
    const { values } = matchModel;
    const own = {
      builder: roundBuilder,
      isReplay: false,
      get lastScoresBySide() {
        return users.rotateKeys(values.lastScoresBySide);
      },
      get sumScoresBySide() {
        return users.rotateKeys(values.sumScoresBySide);
      },
      toggleMenu: () => this.sideMenuContext.drawerHandler.toggle(),
      togglePool: () => this.poolContext.drawerHandler.toggle(),
      openPool: () => this.poolContext.drawerHandler.signal.emit('OPEN'),
      onGameComplete: () => this.onGameComplete(),
      onTableTap: () => this.roundContext.userStatusModel.onTableTap(),
    };
    const game = join(
      pick(roundBuilder, 'round'),
      pick(values, 'isBotInControl', 'passRound', 'passMultiplier', 'isGameComplete'),
      pick(users, 'names', 'playerToSide', 'sideToPlayer'),
    );
    return new RoundContext(join(own, game, dependencies, matchModel));
  }

  @once get sideMenuContext(): SideMenuContext {
    const { dependencies, roundContext } = this;
    const { matchModel, users, navigateTo } = dependencies;
    const { dialog, userInput, offerProvider, showRoundLog } = roundContext;
    const own = {
      makeOffer: userInput.makeOffer,
      showTurnInfo: dialog.showTurnInfo,
      showRoundLog,
      navSettings: () => void navigateTo('CLIENT_SETTINGS'),
      get offerList() {
        return offerProvider.offers;
      },
      get hasOtherUsers() {
        return users.users.length > 1;
      },
      get lastTurn() {
        return StateTurnUtils.lastDisplayTurn(roundContext.dependencies.round);
      },
    };
    return new SideMenuContext(join(own, pick(matchModel.values, 'pinCode'), dependencies));
  }

  @once get drawerModel(): DrawerModel {
    return new DrawerModel(
      join(this.dependencies, {
        leftSignal: this.sideMenuContext.drawerHandler.signal,
        rightSignal: this.poolContext.drawerHandler.signal,
      }),
    );
  }

  @once get gameView() {
    const { dependencies } = this;
    const display = vary(dependencies.displayModel, {
      get screenWidth() {
        return dependencies.tableWidth;
      },
    });
    return (
      <GameScreen
        display={display}
        drawers={this.drawerModel}
        roundView={this.roundContext.view}
        sideMenuView={this.sideMenuContext.view}
        poolView={this.poolContext.view}
      />
    );
  }

  get isRoundLoaded(): boolean {
    return this.roundContext.isRoundLoaded;
  }

  /** Called when the game is over and the user has looked at the end of the last deal. */
  readonly onGameComplete = (): void => {
    const { navigateTo, logAnalyticsGameComplete } = this.dependencies;
    logAnalyticsGameComplete(this.poolContext.scores.sumScoresBySide.South ?? 0);
    void navigateTo('CLIENT_POOL');
  };

  #prepareCrashReport(): void {
    const { values, roomId } = this.dependencies.matchModel;
    crashReporter().setAttribute('settings_client', ConventionData.write(values.convention));
    crashReporter().setAttribute('roomId', roomId ?? '');
  }
}
