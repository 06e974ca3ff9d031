import { action, observableRef, runInAction } from 'mobx';
import type { GameLeague } from '../../../common/data/GameLeague';
import { noop } from '../../../core/utils/CallbackUtils';
import { readPatiently } from '../../../modules/persistence/readPatiently';
import type { StorageApi } from '../../../modules/persistence/StorageApi';

interface LeagueDependencies {
  readonly storageLastLeagueApi: StorageApi<GameLeague>;
  readonly storageExplainedLeagueApi: StorageApi<readonly GameLeague[]>;
}

/** The league whose tables the user is looking at, and the leagues whose explanations they have read. */
export class LeagueModel {
  readonly #dependencies: LeagueDependencies;
  @observableRef accessor currentLeague: GameLeague = '1';
  /** The leagues whose explanations the user has read, or `undefined` until that is loaded. */
  @observableRef accessor explainedLeagues: readonly GameLeague[] | undefined = undefined;
  #isChosen = false;
  readonly #explained: Promise<void>;

  constructor(dependencies: LeagueDependencies) {
    this.#dependencies = dependencies;
    void this.#loadLast();
    this.#explained = this.#loadExplained();
  }

  readonly setCurrentLeague = action((league: GameLeague): void => {
    this.#isChosen = true;
    this.currentLeague = league;
    this.#dependencies.storageLastLeagueApi.set(league).catch(noop);
  });

  readonly markExplain = async (league: GameLeague): Promise<void> => {
    await this.#explained;
    const leagues = [...new Set([...(this.explainedLeagues ?? []), league])];
    this.#setExplained(leagues);
    await this.#dependencies.storageExplainedLeagueApi.set(leagues).catch(noop);
  };

  async #loadLast(): Promise<void> {
    const league = await readPatiently(this.#dependencies.storageLastLeagueApi).catch(() => undefined);
    if (!league || this.#isChosen) return;
    runInAction(() => {
      this.currentLeague = league;
    });
  }

  async #loadExplained(): Promise<void> {
    this.#setExplained(await readPatiently(this.#dependencies.storageExplainedLeagueApi).catch(() => []));
  }

  @action #setExplained(leagues: readonly GameLeague[]): void {
    this.explainedLeagues = leagues;
  }
}
