import { action, computed, observableRef } from 'mobx';
import type { GameStats } from '../../../modules/persistence/data/GameStats';
import { once } from '../../../modules/utils/once';
import type { DataApi } from '../../api/ApiProxy';
import { type ContractDisplayMode, DataProvider } from '../../stats/chart/DataProvider';
import { RoundsModel } from '../../stats/chart/RoundsModel';
import { Remote } from '../../utils/Remote';
import type { UserType } from '../UserType';
import { toGamesStats } from './onlineStats';
import { RatingModel } from './RatingModel';

interface StatsDisplayInput {
  readonly stats: DataApi['stats'];
  readonly user: UserType;
}

export type FilterRating = 'R_ALL_GAMES' | 'R_ONLY_RATED' | 'R_ONLY_NOT_RATED';
export type FilterPlayers = 'P_ALL_GAMES' | 'P_ONLY_BOT_OPPONENTS' | 'P_ONLY_REAL_PLAYERS_OPPONENTS';

/** The statistics of a player's latest online games, with filters that the viewer can set. */
export class StatsDisplayModel {
  @observableRef accessor contractDisplayMode: ContractDisplayMode = 'ALL_CONTRACTS';
  @observableRef accessor filterRating: FilterRating = 'R_ONLY_RATED';
  @observableRef accessor filterPlayers: FilterPlayers = 'P_ALL_GAMES';

  constructor(private readonly input: StatsDisplayInput) {}

  /**
   * The player's games and rating changes. They are requested from the server when a view first needs them.
   * `undefined` for a guest.
   */
  @computed({ keepAlive: true }) private get loaders() {
    const { stats } = this.input;
    const uid = this.userId;
    if (uid === null) return undefined;
    return {
      games: new Remote(async () => toGamesStats(uid, await stats.games({ uid }))),
      ratings: new Remote(() => stats.rating({ uid })),
    };
  }

  @computed private get userId(): number | null {
    return this.input.user.id;
  }

  /** Loads the statistics again. Call this when the player may have played more games. */
  readonly invalidate = (): void => {
    this.loaders?.games.invalidate();
    this.loaders?.ratings.invalidate();
  };

  get isLoading(): boolean {
    return this.loaders?.games.isLoading ?? false;
  }

  get isError(): boolean {
    return this.loaders?.games.error !== undefined;
  }

  @computed get statsDataFiltered(): readonly GameStats[] {
    const games = this.loaders?.games.value ?? [];
    return games.filter(
      (game) => isOfPlayers(game, this.filterPlayers) && isOfRating(game, this.filterRating),
    );
  }

  @once get rounds(): RoundsModel {
    const model = this;
    return new RoundsModel({
      get allStats() {
        return model.statsDataFiltered;
      },
    });
  }

  @once get dataProvider(): DataProvider {
    return new DataProvider(this);
  }

  @once get ratingProvider(): RatingModel {
    const model = this;
    return new RatingModel({
      get rating() {
        return model.input.user.rating.rating;
      },
      get ratingData() {
        return model.loaders?.ratings.value ?? [];
      },
    });
  }

  readonly setContractDisplayMode = action((mode: ContractDisplayMode): void => {
    this.contractDisplayMode = mode;
  });

  readonly setFilterRating = action((filter: FilterRating): void => {
    this.filterRating = filter;
  });

  readonly setFilterPlayers = action((filter: FilterPlayers): void => {
    this.filterPlayers = filter;
  });
}

function isOfPlayers({ numRealPlayers = 0 }: GameStats, filter: FilterPlayers): boolean {
  if (filter === 'P_ALL_GAMES') return true;
  return filter === 'P_ONLY_BOT_OPPONENTS' ? numRealPlayers === 1 : numRealPlayers > 1;
}

/** Whether the filter for rated games accepts a game. Games that were abandoned count as not rated. */
function isOfRating({ gameSpecials, isComplete }: GameStats, filter: FilterRating): boolean {
  if (filter === 'R_ALL_GAMES') return true;
  const isRated = gameSpecials?.ratedGame === true && isComplete;
  return isRated === (filter === 'R_ONLY_RATED');
}
