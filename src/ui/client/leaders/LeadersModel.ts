import { action, computed, observableRef } from 'mobx';
import type { GameLeague } from '../../../common/data/GameLeague';
import { Signal } from '../../../core/utils/Signal';
import type { DataApi } from '../../api/ApiProxy';
import { Remote } from '../../utils/Remote';
import { UserType } from '../UserType';

interface LeadersDependencies {
  readonly leaders: DataApi['leaders'];
}

/** The periods that the data server accepts. */
export type Period = '1 YEAR' | '1 MONTH' | '2 WEEK' | '1 DAY';

/** The leaderboard: professionals by their rating, amateurs by the points they have gained in a period. */
export class LeadersModel {
  readonly #dependencies: LeadersDependencies;
  @observableRef accessor currentLeague: GameLeague = '2';
  @observableRef accessor period: Period = '2 WEEK';
  /** Whether professionals are sorted by the highest rating that they have ever had. */
  @observableRef accessor isMaxRating = false;
  /** Tells the leaderboard to scroll to an offset, in points. */
  readonly scrollSignal = new Signal<number>();

  constructor(dependencies: LeadersDependencies) {
    this.#dependencies = dependencies;
  }

  readonly #list = new Remote(async () => {
    const { leaders } = this.#dependencies;
    const { currentLeague, period } = this;
    const list = currentLeague === '2' ? leaders.getPro() : leaders.getAmateur({ period });
    return (await list).map((profile) => UserType.ofProfile(profile));
  });

  get isLoading(): boolean {
    return this.#list.isLoading;
  }

  get loadError(): boolean {
    return this.#list.error !== undefined;
  }

  /**
   * The players on the leaderboard, best first. Players without any points are left out, unless the period is
   * the last day.
   */
  @computed get leaders(): readonly UserType[] {
    const known = this.#list.value ?? [];
    const shown = this.period === '1 DAY' ? known : known.filter(({ rating }) => rating.rating > 0);
    const { isMaxRating } = this;
    const rank = ({ rating }: UserType) => (isMaxRating ? (rating.maxRating ?? 0) : rating.rating);
    return shown.toSorted((a, b) => rank(b) - rank(a));
  }

  /** Loads the leaderboard again and scrolls to its top. */
  readonly invalidate = (): void => {
    this.#list.invalidate();
    this.scrollSignal.emit(0);
  };

  readonly setCurrentLeague = action((league: GameLeague): void => {
    if (league === this.currentLeague) return;
    this.currentLeague = league;
    if (league === '1') this.isMaxRating = false;
    this.#list.invalidate();
  });

  readonly setPeriod = action((period: Period): void => {
    if (period === this.period) return;
    this.period = period;
    this.#list.invalidate();
  });

  readonly setIsMaxRating = action((isMaxRating: boolean): void => {
    this.isMaxRating = isMaxRating;
  });
}
