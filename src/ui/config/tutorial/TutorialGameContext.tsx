import { observer } from 'mobx-react-lite';
import { bindWithOldValue } from '../../../core/utils/ObservableUtils';
import * as StateUtils from '../../../core/utils/StateUtils';
import { SingleDealRunner } from '../../../modules/game/SingleDealRunner';
import { LanguageTranslations } from '../../../modules/locale/LanguageTranslations';
import type { SettingsDataProvider } from '../../../modules/settings/SettingsDataProvider';
import { roundFirst } from '../../../modules/tutorial/TutorialDeals';
import { join } from '../../../modules/utils/join';
import { once } from '../../../modules/utils/once';
import { pick } from '../../../modules/utils/pick';
import { logEvent } from '../../../platform/eventLog';
import type { DisplayModel } from '../../display/DisplayModel';
import { DrawerHandler } from '../../game/DrawerHandler';
import { DrawerModel } from '../../game/DrawerModel';
import { GameScreen } from '../../game/GameScreen';
import type { HomeTutorial } from '../../home/HomeFeatures';
import { SideMenuView } from '../../sidemenu/SideMenuView';
import { TutorialLayer } from '../../tutorial/TutorialLayer';
import { TutorialModel } from '../../tutorial/TutorialModel';
import { TutorialSideMenuModel } from '../../tutorial/TutorialSideMenuModel';
import type { AndroidBackButtonContext } from '../AndroidBackButtonContext';
import type { NavigationContext } from '../NavigationContext';
import type { OverlayContext } from '../OverlayContext';
import type { ToastContext } from '../ToastContext';
import { SINGLE_DEAL } from '../table/Table';
import { TutorialRoundContext } from './TutorialRoundContext';

interface TutorialDependencies
  extends Pick<NavigationContext, 'currentScreen' | 'registerComponent' | 'navigateTo' | 'popScreen'> {
  readonly settings: SettingsDataProvider;
  readonly displayModel: DisplayModel;
  readonly alert: OverlayContext['alert'];
  readonly showToast: ToastContext['simpleToast'];
  readonly hideToast: ToastContext['hide'];
  readonly onBackButton: AndroidBackButtonContext['onBackButton'];
}

const SCREEN = 'GAME_TUTORIAL';

const texts = LanguageTranslations;

/** The tutorial: a single deal with a mentor who explains each step. Nothing of it is saved. */
export class TutorialGameContext implements HomeTutorial {
  readonly dependencies: TutorialDependencies;
  readonly runner = new SingleDealRunner('TUTORIAL');
  readonly drawerHandler = new DrawerHandler();

  constructor(dependencies: TutorialDependencies) {
    this.dependencies = dependencies;
    dependencies.registerComponent(SCREEN, <this.Screen />);
    bindWithOldValue(
      () => dependencies.currentScreen,
      (screen, previous) => previous === SCREEN && screen !== SCREEN && this.#onLeft(),
    );
  }

  @once get model(): TutorialModel {
    const { runner, roundContext } = this;
    const { userInput, hintProvider, tutorialHandler, rootModel } = roundContext;
    const deal = join(pick(runner, 'round'), pick(userInput, 'enabledFor'));
    const { setTutorialBlock } = tutorialHandler;
    return new TutorialModel(
      join(deal, { hintProvider, setTutorialBlock, highlightCards: rootModel.animateHighlight }),
    );
  }

  @once get roundContext(): TutorialRoundContext {
    const { runner, dependencies } = this;
    const { settings } = dependencies;
    const isIntroConfirmed = () => this.model.isIntroConfirmed;
    return new TutorialRoundContext(
      join(dependencies, runner, SINGLE_DEAL, {
        get names() {
          return { South: settings.username, West: texts.SIDE_WEST, East: texts.SIDE_EAST };
        },
        toggleMenu: this.drawerHandler.toggle,
        get isIntroConfirmed() {
          return isIntroConfirmed();
        },
        tutorialWarning: (text: string) => this.model.warn(text),
      }),
    );
  }

  @once get sideMenuModel(): TutorialSideMenuModel {
    return new TutorialSideMenuModel({
      closeMenu: this.drawerHandler.close,
      quitTutorial: this.quitTutorial,
      replayTutorial: this.replayTutorial,
    });
  }

  @once get drawerModel(): DrawerModel {
    return new DrawerModel(join(this.dependencies, { leftSignal: this.drawerHandler.signal }));
  }

  readonly Screen = observer(() => {
    const { displayModel } = this.dependencies;
    return (
      <GameScreen
        display={displayModel}
        drawers={this.drawerModel}
        mainBackground={displayModel.mainBackground}
        roundView={
          <>
            {this.roundContext.view}
            <TutorialLayer model={this.model} table={this.roundContext} />
          </>
        }
        sideMenuView={<SideMenuView model={this.sideMenuModel} />}
      />
    );
  });

  get isTutorialAttempted(): boolean {
    return this.model.starts > 0;
  }

  readonly startTutorialGame: HomeTutorial['startTutorialGame'] = async (source) => {
    logEvent('tutorial_begin', { item_id: source });
    this.#deal();
    await this.dependencies.navigateTo(SCREEN);
    await this.#play();
  };

  readonly replayTutorial = (): void => {
    this.#deal();
    void this.#play();
  };

  readonly quitTutorial = (): void => {
    logEvent('tutorial_complete', { item_id: `tutorial_progress_${this.model.tutorialProgress}` });
    if (this.dependencies.currentScreen === SCREEN) void this.dependencies.popScreen();
  };

  #deal(): void {
    const { runner } = this;
    runner.begin(StateUtils.deserialize(roundFirst, runner.convention));
    this.model.start();
  }

  async #play(): Promise<void> {
    const { roundContext, replayTutorial, quitTutorial } = this;
    const reason = await roundContext
      .start()
      .catch((error) => console.warn('WARN: the deal of the tutorial has failed', error));
    // If the user has left the tutorial or started it again, there is no result to show.
    if (reason === 'TERMINATED') return;
    const again = {
      get label() {
        return texts.BUTTON_REPLAY;
      },
      icon: 'md-refresh',
      callback: replayTutorial,
    } as const;
    const finish = {
      get label() {
        return texts.TUTORIAL_FLOW_COMPLETE;
      },
      icon: 'md-log-out-sharp',
      callback: quitTutorial,
    } as const;
    roundContext.dialog.showRoundComplete(undefined, again, finish);
  }

  #onLeft(): void {
    const { model, roundContext, runner } = this;
    model.stop();
    roundContext.stop();
    runner.dropGame();
    void roundContext.reset();
  }
}
