import { computed, observableRef, runInAction } from 'mobx';
import type { QuestLeaderData } from '../../../common/data/QuestData';
import type { AppError } from '../../../core/utils/AppError';
import { Signal } from '../../../core/utils/Signal';
import { LanguageTranslations, type TextKey } from '../../../modules/locale/LanguageTranslations';
import type { DataApi } from '../../api/ApiProxy';
import { Remote } from '../../utils/Remote';
import * as StarsTools from '../StarsTools';

const PERIODS = {
  '1 YEAR': 'LEADERS_LAST_YEAR',
  '1 MONTH': 'LEADERS_LAST_MONTH',
  '2 WEEK': 'LEADERS_LAST_TWO_WEEKS',
} as const satisfies Record<string, TextKey>;

type LeadersPeriod = keyof typeof PERIODS;

export interface QuestLeader {
  readonly data: QuestLeaderData;
  readonly sumStars: number;
  /** How many quests of this player earned 0, 1, 2 and 3 stars, in this order. */
  readonly counts: readonly number[];
}

interface QuestLeadersDependencies {
  readonly api: { readonly daily: Pick<DataApi['daily'], 'getLeaders'> };
}

/** The height of one player in the list including the gap above, in points. */
export const LEADER_HEIGHT = 128;

/** The players whose quests earned the most stars in a period. */
export class QuestLeadersModel {
  readonly #dependencies: QuestLeadersDependencies;
  @observableRef accessor period: LeadersPeriod = '1 MONTH';
  /** Tells the list of players to scroll to an offset, in points. */
  readonly scrollSignal = new Signal<number>();

  constructor(dependencies: QuestLeadersDependencies) {
    this.#dependencies = dependencies;
  }

  readonly #board = new Remote(() => this.#dependencies.api.daily.getLeaders({ period: this.period }));

  /** The user, if they have played, and the best players. `undefined` while loading and after a failure. */
  get data(): readonly QuestLeaderData[] | undefined {
    return this.#board.isLoading || this.#board.error ? undefined : this.#board.value;
  }

  get error(): AppError | undefined {
    return this.#board.error as AppError | undefined;
  }

  get periodList(): readonly { readonly value: LeadersPeriod; readonly label: string }[] {
    const periods = Object.keys(PERIODS) as LeadersPeriod[];
    return periods.map((value) => ({ value, label: LanguageTranslations[PERIODS[value]] }));
  }

  /**
   * The players in `data`, sorted by the sum of their stars. If two have the same sum, the one with more
   * three-star quests comes first, then the one with more two-star quests, and so on.
   */
  @computed get itemsSorted(): readonly QuestLeader[] {
    return (this.data ?? []).map(rate).sort((a, b) => {
      const difference = [3, 2, 1, 0]
        .map((stars) => b.counts[stars] - a.counts[stars])
        .find((more) => more !== 0);
      return b.sumStars - a.sumStars || (difference ?? 0);
    });
  }

  /** The user's index in `itemsSorted`, or -1 if they aren't on the list. */
  get selfIndex(): number {
    return this.itemsSorted.findIndex(({ data }) => data.self);
  }

  /**
   * In the charts of the players' stars, the count whose bar fills the whole width. It is the same for all
   * players, so that their bars can be compared.
   */
  @computed get starsBaseline(): number {
    return Math.max(0, ...this.itemsSorted.flatMap(({ counts }) => counts));
  }

  readonly setPeriod = (period: LeadersPeriod): void => {
    runInAction(() => {
      this.period = period;
    });
    this.refresh();
  };

  readonly refresh = (): void => this.#board.invalidate();

  /** Scrolls to the user, or to the top if they aren't on the list. */
  readonly scrollToSelf = (): void => this.scrollSignal.emit(Math.max(0, this.selfIndex) * LEADER_HEIGHT);
}

function rate(data: QuestLeaderData): QuestLeader {
  const results = data.attempts.map(({ attempts, goal }) => StarsTools.stars(attempts, goal));
  return {
    data,
    sumStars: results.reduce<number>((sum, stars) => sum + stars, 0),
    counts: StarsTools.countStars(results),
  };
}
