import { computed, observableRef, runInAction } from 'mobx';
import {
  type QuestActiveData,
  QuestDetails,
  QuestList,
  type QuestListItemData,
} from '../../../common/data/QuestData';
import { AppError } from '../../../core/utils/AppError';
import { bind } from '../../../core/utils/bind';
import { noop } from '../../../core/utils/CallbackUtils';
import { withTimeout } from '../../../core/utils/PromiseUtils';
import type { StorageApi } from '../../../modules/persistence/StorageApi';
import { StorageKey } from '../../../modules/persistence/StorageKey';
import type { StorageProxy } from '../../../modules/persistence/StorageProxy';
import { onAppState } from '../../../platform/appState';
import type { DataApi } from '../../api/ApiProxy';
import { isSessionRefused } from '../../api/isSessionRefused';
import type { TabID } from '../../navigation/TabID';
import type { DailyQuestModel } from '../DailyQuestModel';
import { QuestListItemModel } from './QuestListItemModel';

interface QuestListDependencies {
  readonly api: { readonly daily: Pick<DataApi['daily'], 'listQuests' | 'getQuestsDetails'> };
  readonly storage: Pick<StorageProxy, 'api'>;
  /** Whether the device is online. */
  readonly canLoadRequests: boolean;
  /** Whether the user has a session, or `undefined` until the stored one has been read. */
  readonly isTokenSet: boolean | undefined;
  readonly signInAnew: () => Promise<unknown>;
  readonly currentTab: TabID;
  readonly model: Pick<DailyQuestModel, 'onListed' | 'toDevice'>;
}

type QuestSortMode = 'DATE' | 'DIFFICULTY' | 'STARS' | 'TASK';

type Compare = (a: QuestListItemModel, b: QuestListItemModel) => number;

const byDate: Compare = (a, b) => b.data.created - a.data.created;

const COMPARISONS: Readonly<Record<QuestSortMode, Compare>> = {
  DATE: byDate,
  DIFFICULTY: (a, b) => a.data.difficulty - b.data.difficulty || byDate(a, b),
  STARS: (a, b) => b.selfStars - a.selfStars || byDate(a, b),
  TASK: (a, b) => a.data.task_id - b.data.task_id,
};

/** The user can only sort the list if it has more quests than this. */
const MAX_UNSORTED = 3;

type Details = ReadonlyMap<number, QuestActiveData>;

/**
 * All quests of the user. The list and the details are also stored on the device, for use without a
 * connection.
 */
export class QuestListModel {
  readonly #dependencies: QuestListDependencies;
  readonly #listCache: StorageApi<readonly QuestListItemData[]>;
  readonly #detailsCache: StorageApi<Details>;
  #details: Promise<Details> = Promise.resolve(new Map());
  #numLoads = 0;
  @observableRef accessor userQuests: readonly QuestListItemData[] | undefined;
  /** Why the list of quests could not be loaded. `undefined` if a stored list is shown instead. */
  @observableRef accessor error: AppError | undefined;
  @observableRef accessor listSortMode: QuestSortMode = 'DATE';

  constructor(dependencies: QuestListDependencies) {
    this.#dependencies = dependencies;
    this.#listCache = dependencies.storage.api(StorageKey.KEY_DAILY_QUEST_LIST_CACHE, QuestList);
    this.#detailsCache = dependencies.storage.api(StorageKey.KEY_DAILY_QUEST_DATA_CACHE, QuestDetails);
    // Load the list again whenever the user opens the tab, comes online, or signs in or out.
    bind(
      () => {
        const { isTokenSet, canLoadRequests, currentTab } = dependencies;
        if (!isTokenSet) return isTokenSet;
        if (currentTab !== 'DAILYQUEST') return 'away';
        return canLoadRequests ? 'online' : 'offline';
      },
      (state) => state !== 'away' && void this.refresh(),
    );
    // Load the list again when the user returns to the app. They may have played on another device.
    onAppState((state) => {
      if (state === 'active' && dependencies.currentTab === 'DAILYQUEST') void this.refresh();
    });
  }

  @computed private get finished(): readonly QuestListItemModel[] {
    const { toDevice } = this.#dependencies.model;
    return (this.userQuests ?? []).flatMap((quest) =>
      quest.finished ? new QuestListItemModel(quest, toDevice(quest.finished)) : [],
    );
  }

  /** The finished quests, in the order chosen by the user. */
  @computed get questList(): readonly QuestListItemModel[] {
    return this.finished.toSorted(COMPARISONS[this.listSortMode]);
  }

  get isSortingEnabled(): boolean {
    return this.finished.length > MAX_UNSORTED;
  }

  readonly setListSortMode = (mode: QuestSortMode): void =>
    runInAction(() => {
      this.listSortMode = mode;
    });

  /** Loads the list from the server or, if that fails, from the device. */
  readonly refresh = async (): Promise<void> => {
    const load = ++this.#numLoads;
    const isCurrent = () => load === this.#numLoads;
    const { isTokenSet } = this.#dependencies;
    if (isTokenSet === undefined) return;
    if (!isTokenSet) {
      this.#forget();
      return;
    }
    const details = this.#detailsCache.get().catch((): Details => new Map());
    this.#details = details;
    try {
      const quests = await this.#load(isCurrent);
      if (!isCurrent()) return;
      this.#setQuests(quests);
      await this.#listCache.set(quests);
      await this.#completeDetails(quests, await details, isCurrent);
    } catch (error) {
      if (isCurrent()) this.#setError(error as AppError);
    }
  };

  /** Returns a quest with its deal, from the device if it is stored there. */
  readonly getDetails = async (id: number): Promise<QuestActiveData> => {
    const known = (await this.#details).get(id);
    if (known?.quest.finished) return known;
    const answer = await this.#dependencies.api.daily.getQuestsDetails({ quests_id: [id] });
    return answer.get(id)!;
  };

  async #load(isCurrent: () => boolean): Promise<readonly QuestListItemData[]> {
    const { canLoadRequests, api, model, signInAnew } = this.#dependencies;
    if (canLoadRequests) {
      try {
        const quests = await withTimeout(api.daily.listQuests());
        // If the list has been requested again since, this answer may belong to a user who has signed out.
        if (isCurrent()) model.onListed(quests).catch(noop);
        return quests;
      } catch (error) {
        // The list is loaded again when the user has signed in.
        if (isSessionRefused(error)) signInAnew().catch(noop);
      }
    }
    return this.#listCache.get().catch((error) => {
      throw new AppError(502, 'The server was not reached, and no list is stored', error);
    });
  }

  /**
   * Loads and stores the details of finished quests that the device lacks, so that the user can open all of
   * them without a connection.
   */
  async #completeDetails(
    quests: readonly QuestListItemData[],
    known: Details,
    isCurrent: () => boolean,
  ): Promise<void> {
    const missing = quests
      .filter(({ id, finished }) => finished && !known.get(id)?.quest.finished)
      .map(({ id }) => id);
    if (missing.length === 0) return;
    const { getQuestsDetails } = this.#dependencies.api.daily;
    const answer = await getQuestsDetails({ quests_id: missing }).catch(() => undefined);
    if (!answer || !isCurrent()) return;
    const details = new Map([...known, ...answer].sort(([a], [b]) => a - b));
    this.#details = Promise.resolve(details);
    await this.#detailsCache.set(details).catch(noop);
  }

  /** Deletes the stored quests when their user has signed out. */
  #forget(): void {
    this.#details = Promise.resolve(new Map());
    this.#detailsCache.set(null).catch(noop);
    this.#listCache.set(null).catch(noop);
    this.#setQuests([]);
  }

  #setQuests(quests: readonly QuestListItemData[]): void {
    runInAction(() => {
      this.userQuests = quests;
      this.error = undefined;
    });
  }

  #setError(error: AppError): void {
    runInAction(() => {
      this.error = error;
    });
  }
}
