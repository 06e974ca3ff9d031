import { action, computed, observableRef } from 'mobx';
import { wrapAnalytics } from '../../../core/utils/AnalyticsUtils';
import { bind } from '../../../core/utils/bind';
import type { GameStats } from '../../../modules/persistence/data/GameStats';
import { StorageKey } from '../../../modules/persistence/StorageKey';
import type { StorageProxy } from '../../../modules/persistence/StorageProxy';
import { once } from '../../../modules/utils/once';
import type { Navigation } from '../../navigation/Navigation';
import { type ContractDisplayMode, DataProvider } from './DataProvider';
import { RatingModel } from './RatingModel';
import { RoundsModel } from './RoundsModel';

interface StatsDisplayDependencies
  extends Pick<Navigation, 'currentScreen' | 'currentTab' | 'isScreenInStack'> {
  readonly storage: Pick<StorageProxy, 'getKeys'>;
  /** Reads the statistics of all games. */
  readonly storageApi: { multiGet(): Promise<readonly GameStats[]> };
  /** The statistics of the game in progress. */
  readonly gameStats: GameStats | undefined;
}

/** Chooses the offline games that the statistics are about: the one in progress or all. */
export class StatsDisplayModel {
  @observableRef accessor contractDisplayMode: ContractDisplayMode = 'ALL_CONTRACTS';
  /** All games, oldest first. `undefined` until they have been read. */
  @observableRef private accessor archivedGameStats: readonly GameStats[] | undefined;
  @observableRef private accessor hasReadingFailed = false;
  /** There are stored statistics that can be shown. */
  @observableRef accessor isShowStats = false;
  #lastReading = 0;

  constructor(private readonly dependencies: StatsDisplayDependencies) {
    bind(
      () => dependencies.currentScreen === 'STATS_SINGLE' && !this.isCurrentGame,
      (isOpen) => isOpen && void this.refreshStats(),
    );
    bind(
      () => dependencies.currentScreen === 'HOME' && dependencies.currentTab === 'SINGLE',
      (isMenu) => isMenu && void this.#findKeys(),
    );
  }

  /** Whether to show only the game in progress. `true` if the user opened the statistics during that game. */
  @computed get isCurrentGame(): boolean {
    return this.dependencies.isScreenInStack('GAME');
  }

  @computed get allStats(): readonly GameStats[] {
    if (!this.isCurrentGame) return this.archivedGameStats ?? [];
    const { gameStats } = this.dependencies;
    return gameStats ? [gameStats] : [];
  }

  get isLoading(): boolean {
    return !this.isCurrentGame && !this.hasReadingFailed && this.archivedGameStats === undefined;
  }

  /** Whether there are no statistics to show because the games couldn't be read. */
  get isFailed(): boolean {
    return !this.isCurrentGame && this.hasReadingFailed;
  }

  @once get rounds(): RoundsModel {
    return new RoundsModel(this);
  }

  @once get ratingProvider(): RatingModel {
    return new RatingModel(this);
  }

  @once get dataProvider(): DataProvider {
    return new DataProvider(this);
  }

  readonly setContractDisplayMode = action((mode: ContractDisplayMode): void => {
    this.contractDisplayMode = mode;
  });

  /** Reads the statistics of all games again. If that fails, the previous ones are kept. */
  readonly refreshStats = async (): Promise<void> => {
    const reading = ++this.#lastReading;
    const games = await wrapAnalytics(this.dependencies.storageApi.multiGet(), {
      metric: 'LOAD_STATS',
    }).catch(() => this.archivedGameStats);
    if (reading === this.#lastReading) this.#setGames(games);
  };

  @action #setGames(games: readonly GameStats[] | undefined): void {
    this.hasReadingFailed = games === undefined;
    this.archivedGameStats = games?.toSorted((a, b) => Number(a.id) - Number(b.id));
  }

  async #findKeys(): Promise<void> {
    const keys = await this.dependencies.storage.getKeys(StorageKey.KEY_GAME_STATS).catch(() => undefined);
    if (keys) this.#setShowStats(keys.length > 0);
  }

  @action #setShowStats(isShowStats: boolean): void {
    this.isShowStats = isShowStats;
  }
}
