import { reaction, when } from 'mobx';
import type { ReactElement } from 'react';
import { GameLeague } from '../../../common/data/GameLeague';
import { bool, list } from '../../../common/json/kinds';
import { noop } from '../../../core/utils/CallbackUtils';
import { LanguageTranslations } from '../../../modules/locale/LanguageTranslations';
import { readPatiently } from '../../../modules/persistence/readPatiently';
import { StorageKey } from '../../../modules/persistence/StorageKey';
import type { StorageProxy } from '../../../modules/persistence/StorageProxy';
import { once } from '../../../modules/utils/once';
import { LeagueModel } from '../../client/league/LeagueModel';
import { LeagueTabView } from '../../client/league/LeagueTabView';
import { ProUnlockedView } from '../../client/league/ProUnlockedView';
import type { TabID } from '../../navigation/TabID';
import type { OverlayContext } from '../OverlayContext';

interface LeagueContextDependencies extends Pick<OverlayContext, 'alert'> {
  /** Whether the signed-in user belongs to the prestige league. */
  readonly isProLeague: boolean;
  readonly isAuthed: boolean;
  readonly currentTab: TabID;
  readonly storage: Pick<StorageProxy, 'api'>;
}

/**
 * The leagues of online play: which one the user is looking at, and the alert when they reach the prestige
 * league.
 */
export class LeagueContext {
  readonly dependencies: LeagueContextDependencies;

  constructor(dependencies: LeagueContextDependencies) {
    this.dependencies = dependencies;
    void this.#announcePrestige();
  }

  @once get model(): LeagueModel {
    const { storage } = this.dependencies;
    return new LeagueModel({
      storageLastLeagueApi: storage.api(StorageKey.KEY_LEAGUE_LAST, GameLeague),
      storageExplainedLeagueApi: storage.api(StorageKey.KEY_LEAGUE_EXPLAIN, list(GameLeague)),
    });
  }

  @once get view(): ReactElement {
    return <LeagueTabView league={this.model} />;
  }

  get currentLeague(): GameLeague {
    return this.model.currentLeague;
  }

  get explainedLeagues(): LeagueModel['explainedLeagues'] {
    return this.model.explainedLeagues;
  }

  get markExplain(): LeagueModel['markExplain'] {
    return this.model.markExplain;
  }

  async #announcePrestige(): Promise<void> {
    const { dependencies } = this;
    const told = dependencies.storage.api(StorageKey.KEY_PRO_UNLOCKED_EXPLAIN, bool);
    await Promise.all([
      when(() => dependencies.currentTab === 'MULTIPLAYER'),
      when(() => dependencies.isAuthed),
    ]);
    if (await readPatiently(told).catch(() => false)) return;
    const stop = reaction(
      () => dependencies.isProLeague,
      (isProLeague) => {
        if (!isProLeague) return;
        const texts = LanguageTranslations;
        dependencies.alert({
          title: texts.PRO_UNLOCKED_HEADER,
          text: texts.PRO_UNLOCKED_TEXT,
          component: <ProUnlockedView />,
          okButton: {
            label: texts.BUTTON_CONTINUE,
            callback: () => {
              stop();
              told.set(true).catch(noop);
            },
          },
        });
      },
      { fireImmediately: true },
    );
  }
}
