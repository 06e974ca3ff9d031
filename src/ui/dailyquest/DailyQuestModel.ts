import { computed, computedStruct, observableRef, runInAction } from 'mobx';
import { MAX_QUEST_ATTEMPTS } from '../../common/Config';
import { QuestActiveData, type QuestDifficulty, type QuestTaskData } from '../../common/data/QuestData';
import { RoundRecord } from '../../common/data/RoundRecord';
import { bool, float } from '../../common/json/kinds';
import type { RoundStateSerialized } from '../../core/object/RoundStateSerialized';
import { AppError } from '../../core/utils/AppError';
import { withTimeout } from '../../core/utils/PromiseUtils';
import { secondsUntil } from '../../core/utils/TimerUtils';
import { readPatiently } from '../../modules/persistence/readPatiently';
import type { StorageApi } from '../../modules/persistence/StorageApi';
import { StorageKey } from '../../modules/persistence/StorageKey';
import type { StorageProxy } from '../../modules/persistence/StorageProxy';
import { wallNow } from '../../platform/clock';
import type { DailyQuestStatus } from './DailyQuestStatus';

interface DailyQuestDependencies {
  /** Fails with 404 when there is none, and with 406 while another one is in progress. */
  readonly createNewQuest: () => Promise<QuestActiveData>;
  readonly recoverCurrentQuestData: (withPenalty: boolean) => Promise<QuestActiveData>;
  readonly storage: Pick<StorageProxy, 'api'>;
}

/** What the store held when it was last read; a value that is absent cannot be read either. */
interface StoredQuest {
  readonly quest?: QuestActiveData;
  readonly isConfirmed?: boolean;
  readonly round?: RoundStateSerialized;
  readonly nextAvailable?: number;
  readonly fetchAvailable?: number;
}

interface QuestAttempt {
  readonly task: QuestTaskData;
  readonly round?: RoundStateSerialized | undefined;
}

const createApis = ({ api }: Pick<StorageProxy, 'api'>) => ({
  quest: api(StorageKey.KEY_DAILY_QUEST_ACTIVE_DATA, QuestActiveData),
  /** The user has been shown the result. */
  isConfirmed: api(StorageKey.KEY_DAILY_QUEST_CONFIRMED, bool),
  /** The deal of the attempt in play. */
  round: api(StorageKey.KEY_DAILY_QUEST_ACTIVE_ROUND, RoundRecord),
  /** When the next quest is due, in ms since 1970. */
  nextAvailable: api(StorageKey.KEY_DAILY_QUEST_AVAILABLE, float),
  /** No new quest is asked for before, in ms since 1970. */
  fetchAvailable: api(StorageKey.KEY_DAILY_QUEST_FETCH_AVAILABLE, float),
});

const NO_QUEST = 404;
const IN_PROGRESS = 406;
/** No quest is asked for so many ms after the server had none. */
const FETCH_PAUSE = 86_400_000;

/** The user's quest of the day: a misère that he defends against, and what has become of his attempts. */
export class DailyQuestModel {
  readonly #dependencies: DailyQuestDependencies;
  readonly #apis: ReturnType<typeof createApis>;
  @observableRef private accessor stored: StoredQuest | undefined;

  constructor(dependencies: DailyQuestDependencies) {
    this.#dependencies = dependencies;
    this.#apis = createApis(dependencies.storage);
    void this.#read();
  }

  get currentQuest(): QuestActiveData | undefined {
    return this.stored?.quest;
  }

  get currentTask(): QuestTaskData | undefined {
    return this.currentQuest?.task;
  }

  /** The tricks that the misère player took in each, the oldest first. */
  get currentAttempts(): readonly number[] {
    return this.currentQuest?.attempts ?? [];
  }

  get attemptsLeft(): number {
    return MAX_QUEST_ATTEMPTS - this.currentAttempts.length;
  }

  get currentQuestId(): number {
    return this.currentQuest?.quest.id ?? 0;
  }

  get currentTaskId(): number {
    return this.currentTask?.id ?? 0;
  }

  get currentTaskGoal(): number {
    return this.currentTask?.goal ?? 0;
  }

  get currentTaskDifficulty(): QuestDifficulty {
    return this.currentQuest?.difficulty ?? 0;
  }

  /** When the next quest is due, in ms since 1970. */
  get nextAvailable(): number | undefined {
    return this.stored?.nextAvailable;
  }

  /** Why the quest is over, if so: the same numbers as in the status. */
  @computed private get endReason(): number | undefined {
    if (!this.currentQuest) return undefined;
    if (this.currentQuest.quest.finished) return 1;
    if (this.attemptsLeft <= 0) return 2;
    return secondsUntil(this.currentQuest.quest.expires) > 0 ? undefined : 0;
  }

  @computed get hasCurrentQuest(): boolean {
    return this.currentQuest !== undefined && this.endReason === undefined;
  }

  get isFirstTime(): boolean {
    return this.dailyQuestStatus.type === 'FirstTime';
  }

  @computedStruct get dailyQuestStatus(): DailyQuestStatus {
    const { stored, endReason } = this;
    if (!stored) return { type: 'Loading' };
    const untilFetch = Math.ceil(secondsUntil(stored.fetchAvailable));
    if (!this.hasCurrentQuest && untilFetch === 0 && stored.nextAvailable === undefined) {
      return { type: 'FirstTime' };
    }
    const untilNext = Math.ceil(secondsUntil(stored.nextAvailable));
    if (this.hasCurrentQuest) return { type: 'HaveCurrent', time: untilNext };
    if (endReason !== undefined && !stored.isConfirmed) return { type: 'RequiresConfirm', reason: endReason };
    if (untilFetch > 0) return { type: 'FetchNotAvailable', time: untilFetch };
    return untilNext > 0 ? { type: 'NextNotAvailable', time: untilNext } : { type: 'NextAvailable' };
  }

  /** Fails with 406 when another quest is in progress; then that one is at hand. */
  readonly fetchNewQuest = async (): Promise<void> => {
    let quest: QuestActiveData;
    try {
      quest = await this.#dependencies.createNewQuest();
    } catch (error) {
      const { code } = error as AppError;
      if (code === NO_QUEST) await this.primeFetchTimer();
      if (code === IN_PROGRESS) await this.recoverCurrentQuest();
      throw error;
    }
    await Promise.all([this.#storeQuest(quest), this.#apis.isConfirmed.set(false)]);
    await this.#read();
  };

  /** Takes the quest in progress as the server knows it. */
  readonly recoverCurrentQuest = async (): Promise<void> => {
    let quest: QuestActiveData;
    try {
      // A quest that comes later would take the place of what has been played meanwhile.
      const answer = this.#dependencies.recoverCurrentQuestData(!this.stored?.round);
      quest = await withTimeout(answer);
    } catch (error) {
      if ((error as AppError).code === NO_QUEST) await this.primeFetchTimer();
      throw error;
    }
    // The answer that brought it was lost, so nobody has seen what became of it.
    const isOther = quest.quest.id !== this.currentQuestId;
    await Promise.all([this.#storeQuest(quest), isOther && this.#apis.isConfirmed.set(false)]);
    await this.#read();
  };

  /** Asks for no quest for a day. */
  readonly primeFetchTimer = async (): Promise<void> => {
    await Promise.all([
      this.#apis.round.set(null),
      this.#apis.quest.set(null),
      this.#apis.fetchAvailable.set(wallNow() + FETCH_PAUSE),
    ]);
    await this.#read();
  };

  /** The user has been shown the result. */
  readonly confirmQuest = async (): Promise<void> => {
    await this.#apis.isConfirmed.set(true);
    await this.#read();
  };

  /** Takes the server's verdict. The next attempt begins with the first card. */
  readonly onQuestUpdate = async (answer: QuestActiveData): Promise<void> => {
    await this.#apis.round.set(null);
    await this.#apis.quest.set({ ...answer, task: this.currentTask ?? answer.task });
    await this.#read();
  };

  /** The task, and the deal of the attempt that was begun. */
  readonly readAttempt = async (): Promise<QuestAttempt> => {
    await this.#read();
    if (!this.currentTask) throw new AppError(500, 'flow was not set up');
    return { task: this.currentTask, round: this.stored?.round };
  };

  readonly saveAttempt = (round: RoundStateSerialized): void => {
    this.#apis.round.set(round).catch((error) => console.warn('WARN: the attempt was not stored', error));
  };

  async #storeQuest(quest: QuestActiveData): Promise<void> {
    await Promise.all([
      this.#apis.round.set(null),
      this.#apis.quest.set(quest),
      this.#apis.nextAvailable.set(quest.quest.expires),
    ]);
  }

  async #read(): Promise<void> {
    const apis = this.#apis;
    const [quest, isConfirmed, round, nextAvailable, fetchAvailable] = await Promise.all([
      readIfAny(apis.quest),
      readIfAny(apis.isConfirmed),
      readIfAny(apis.round),
      readIfAny(apis.nextAvailable),
      readIfAny(apis.fetchAvailable),
    ]);
    runInAction(() => {
      this.stored = { quest, isConfirmed, round, nextAvailable, fetchAvailable };
    });
  }
}

const readIfAny = <T>(api: StorageApi<T>): Promise<T | undefined> =>
  readPatiently(api).catch(() => undefined);
