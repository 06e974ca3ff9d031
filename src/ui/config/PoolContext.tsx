/*
 * Builds the score sheet of the offline game from one PoolModel, and lets the user leave once the
 * game is complete. The model supplies the scores, the convention and the completion state, while
 * the dependencies supply names, display settings and the actions for leaving and statistics. The
 * view, the header and the Back handler read the same model, so they agree on whether the game is
 * over. Values that can change are passed on as getters, not as copies.
 */
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import type { BySide } from '../../modules/game/BySide';
import type { GameState } from '../../modules/game/GameState';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import { PoolModel } from '../../modules/pool/PoolModel';
import { join, vary } from '../../modules/utils/join';
import { once } from '../../modules/utils/once';
import { type HeaderButton, HeaderGroup } from '../components/HeaderGroup';
import { DrawerHandler } from '../game/DrawerHandler';
import { PoolScoresView } from '../pool/view/PoolScoresView';
import { PoolView } from '../pool/view/PoolView';
import { Colors } from '../theme/Colors';
import type { AndroidBackButtonContext } from './AndroidBackButtonContext';
import type { NavigationContext } from './NavigationContext';

/**
 * The whole object is handed to the PoolModel and is also joined into the properties of the view.
 * Some members, such as `screenMin` and `decimalPlaces`, are therefore not read by this class
 * itself.
 */
interface PoolDependencies extends Pick<NavigationContext, 'currentScreen'> {
  readonly game: GameState;
  readonly names: BySide<string>;
  readonly screenMin: number;
  readonly showScores: boolean;
  readonly decimalPlaces: number;
  /** Opens the statistics. */
  readonly toggleStats: () => void;
  /** Ends the game and goes to the home screen. */
  readonly leaveGame: () => void;
  readonly onBackButton: AndroidBackButtonContext['onBackButton'];
}

/** The score sheet of the offline game. It is a screen, and also the drawer on the right of the table. */
export class PoolContext {
  readonly dependencies: PoolDependencies;
  /**
   * Controls the drawer. The close button in the header calls its `close`.
   */
  readonly drawerHandler = new DrawerHandler();

  constructor(dependencies: PoolDependencies) {
    this.dependencies = dependencies;
    dependencies.onBackButton(() => {
      // Read at each press, because the handler is registered once but the screen changes later.
      const { currentScreen, leaveGame } = dependencies;
      const isInSight = currentScreen === 'GAME' || currentScreen === 'POOL';
      // Returning false leaves the press to others. That happens during an unfinished game, and
      // also for a complete game when the user is elsewhere, for example on 'HOME'.
      if (!this.model.isGameComplete || !isInSight) return false;
      leaveGame();
      return true;
    });
  }

  /**
   * Built on first use, not in the constructor, because the Back handler needs it only when a
   * press arrives.
   */
  @once get model(): PoolModel {
    return new PoolModel(this.dependencies);
  }

  @once get view(): ReactNode {
    const { model, dependencies } = this;
    // Joins the players' details with the model. The same object feeds the table of scores and,
    // further down, the sheet around it.
    const scores = join(
      {
        // The convention is looked up whenever the view asks, so the number of players follows the
        // model.
        get numPlayers() {
          return model.convention.numPlayers;
        },
        get nameBySide() {
          return dependencies.names;
        },
      },
      model,
    );
    // Adds what the view needs beyond the scores and dependencies. `leaveGame` is passed under the
    // name `quitGame`.
    const pool = vary(join(scores, dependencies), {
      header: <this.Header />,
      poolScores: <PoolScoresView scores={scores} />,
      // The length of the pool comes from the convention, like the number of players, and is read
      // afresh each time.
      get poolLength() {
        return model.convention.pool;
      },
      get isLeningrad() {
        return model.convention.name === 'Leningrad';
      },
      quitGame: dependencies.leaveGame,
    });
    return <PoolView pool={pool} />;
  }

  /** The sheet's header. One button returns to the table or, after the last deal, to the home screen. */
  readonly Header = observer(() => {
    const { toggleStats, leaveGame } = this.dependencies;
    // The comparison turns a missing value into false, so the header shows the close button until
    // the model clearly says that the game is complete.
    const isComplete = this.model.isGameComplete === true;
    const stats: HeaderButton = {
      icon: { name: 'md-stats-chart-sharp', family: 'IONICONS' },
      label: LanguageTranslations.HEADER_STATS_SINGLE,
      callback: toggleStats,
    };
    // Takes the left side only when the game is complete. At that point the close button
    // disappears, so the two are never offered together.
    const leave: HeaderButton = {
      icon: { name: 'md-log-out-sharp', family: 'IONICONS' },
      callback: leaveGame,
    };
    // Closes only the drawer and leaves the game as it is.
    const close: HeaderButton = {
      icon: { name: 'md-close-sharp', family: 'IONICONS' },
      testID: 'ICON_POOL_CLOSE',
      callback: this.drawerHandler.close,
    };
    return (
      <HeaderGroup
        title={{ text: LanguageTranslations.HEADER_POOL, color: Colors.onDark }}
        backgroundStyle={{ backgroundColor: Colors.text }}
        left={isComplete ? [leave] : []}
        right={isComplete ? [stats] : [stats, close]}
      />
    );
  });
}
