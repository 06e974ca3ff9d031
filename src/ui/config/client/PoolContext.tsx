import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { LanguageTranslations } from '../../../modules/locale/LanguageTranslations';
import { join } from '../../../modules/utils/join';
import { once } from '../../../modules/utils/once';
import { pick } from '../../../modules/utils/pick';
import type { MatchRatingTrackingModel } from '../../client/match/MatchRatingTrackingModel';
import type { MatchUsersModel } from '../../client/match/MatchUsersModel';
import type { MatchValuesModel } from '../../client/match/MatchValuesModel';
import { HeaderGroup } from '../../components/HeaderGroup';
import type { DisplayModel } from '../../display/DisplayModel';
import { DrawerHandler } from '../../game/DrawerHandler';
import { PoolScoresView } from '../../pool/view/PoolScoresView';
import { PoolView } from '../../pool/view/PoolView';
import { Colors } from '../../theme/Colors';
import type { NavigationContext } from '../NavigationContext';

interface PoolDependencies extends Pick<NavigationContext, 'registerComponent'> {
  readonly values: MatchValuesModel;
  readonly users: MatchUsersModel;
  readonly ratingTracking: MatchRatingTrackingModel;
  readonly displayModel: DisplayModel;
  readonly quitGame: () => void;
}

/**
 * The score sheet of an online game. During the game it is in a drawer to the right of the table, and after
 * the game on a screen of its own.
 */
export class PoolContext {
  readonly dependencies: PoolDependencies;
  readonly drawerHandler = new DrawerHandler();

  constructor(dependencies: PoolDependencies) {
    this.dependencies = dependencies;
    dependencies.registerComponent('CLIENT_POOL', this.view);
  }

  /** The scores by side, as the user sees the table. */
  @once get scores() {
    const { values, users, ratingTracking } = this.dependencies;
    return join(pick(ratingTracking, 'ratingViews'), {
      get numPlayers() {
        return values.convention.numPlayers;
      },
      get nameBySide() {
        return users.names;
      },
      get lastScoresBySide() {
        return users.rotateKeys(values.lastScoresBySide);
      },
      get sumScoresBySide() {
        return users.rotateKeys(values.sumScoresBySide);
      },
      get resultListBySide() {
        return users.rotateKeys(values.resultListBySide);
      },
    });
  }

  @once get view(): ReactNode {
    const { values, displayModel, quitGame } = this.dependencies;
    const { scores } = this;
    const own = {
      header: <this.Header />,
      poolScores: <PoolScoresView scores={scores} />,
      showScores: true,
      get poolLength() {
        return values.convention.pool;
      },
      get isLeningrad() {
        return values.convention.name === 'Leningrad';
      },
      quitGame,
    };
    const state = join(pick(values, 'isGameComplete'), pick(displayModel, 'screenMin'));
    return <PoolView pool={join(own, state, scores)} />;
  }

  /** The title bar. Its button closes the drawer during a game, and leaves the table after the game. */
  readonly Header = observer(() => {
    const { values, quitGame } = this.dependencies;
    return (
      <HeaderGroup
        title={{ text: LanguageTranslations.HEADER_POOL, color: Colors.onDark }}
        backgroundStyle={{ backgroundColor: Colors.text }}
        right={[
          {
            icon: { name: 'md-close-sharp', family: 'IONICONS' },
            testID: 'ICON_POOL_CLOSE',
            callback: values.isGameComplete ? quitGame : this.drawerHandler.close,
          },
        ]}
      />
    );
  });
}
