import { computed, computedStruct, observableRef, runInAction } from 'mobx';
import { MAX_QUEST_ATTEMPTS } from '../../common/Config';
import { Convention } from '../../core/model/Convention';
import type { RoundState } from '../../core/model/RoundState';
import type { RoundStateSerialized } from '../../core/object/RoundStateSerialized';
import { AppError } from '../../core/utils/AppError';
import { isEqual } from '../../core/utils/ArrayUtils';
import * as StateUtils from '../../core/utils/StateUtils';
import * as StateValidateUtils from '../../core/utils/StateValidateUtils';
import { NOW } from '../../core/utils/TimerUtils';
import type {
  QuestActiveData,
  QuestDifficulty,
  QuestTaskData,
} from '../../modules/persistence/data/QuestData';
import { RoundRecord } from '../../modules/persistence/data/RoundRecord';
import { readPatiently } from '../../modules/persistence/readPatiently';
import type { StorageApi } from '../../modules/persistence/StorageApi';
import { wallNow } from '../../platform/clock';
import type { DailyQuestStatus } from './DailyQuestStatus';

interface DailyQuestDependencies {
  /** Fails with 404 when there is none, and with 406 while another one is in progress. */
  readonly createNewQuest: () => Promise<QuestActiveData>;
  readonly recoverCurrentQuestData: (withPenalty: boolean) => Promise<QuestActiveData>;
  readonly storageCurrentQuestApi: StorageApi<QuestActiveData>;
  /** The user has been shown the result. */
  readonly storageCurrentQuestConfirmedApi: StorageApi<boolean>;
  /** The deal of the attempt in play. */
  readonly storageCurrentQuestRoundApi: StorageApi<RoundStateSerialized>;
  /** When the next quest is due, in ms since 1970. */
  readonly storageNextQuestAvailableApi: StorageApi<number>;
  /** No new quest is asked for before, in ms since 1970. */
  readonly storageNextQuestFetchAvailableApi: StorageApi<number>;
}

/** What the store held when it was last read; a value that is absent cannot be read either. */
interface StoredQuest {
  readonly quest?: QuestActiveData;
  readonly isConfirmed?: boolean;
  readonly round?: RoundStateSerialized;
  readonly nextAvailable?: number;
  readonly fetchAvailable?: number;
}

const NO_QUEST = 404;
const IN_PROGRESS = 406;
/** No quest is asked for so many ms after the server had none. */
const FETCH_PAUSE = 86_400_000;

/** The user's quest of the day: a misère that he defends against, and what has become of his attempts. */
export class DailyQuestModel {
  readonly #dependencies: DailyQuestDependencies;
  @observableRef private accessor stored: StoredQuest | undefined;

  constructor(dependencies: DailyQuestDependencies) {
    this.#dependencies = dependencies;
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
    const untilFetch = secondsUntil(stored.fetchAvailable);
    if (!this.hasCurrentQuest && untilFetch === 0 && stored.nextAvailable === undefined) {
      return { type: 'FirstTime' };
    }
    const untilNext = secondsUntil(stored.nextAvailable);
    if (this.hasCurrentQuest) return { type: 'HaveCurrent', time: untilNext };
    if (endReason !== undefined && !stored.isConfirmed) return { type: 'RequiresConfirm', reason: endReason };
    if (untilFetch > 0) return { type: 'FetchNotAvailable', time: untilFetch };
    return untilNext > 0 ? { type: 'NextNotAvailable', time: untilNext } : { type: 'NextAvailable' };
  }

  /** Fails with 406 when another quest is in progress; then that one is at hand. */
  readonly fetchNewQuest = async (): Promise<void> => {
    const { createNewQuest, storageCurrentQuestConfirmedApi } = this.#dependencies;
    let quest: QuestActiveData;
    try {
      quest = await createNewQuest();
    } catch (error) {
      const { code } = error as AppError;
      if (code === NO_QUEST) await this.primeFetchTimer();
      if (code === IN_PROGRESS) await this.recoverCurrentQuest();
      throw error;
    }
    await Promise.all([this.#storeQuest(quest), storageCurrentQuestConfirmedApi.set(false)]);
    await this.#read();
  };

  /** Takes the quest in progress as the server knows it. */
  readonly recoverCurrentQuest = async (): Promise<void> => {
    const { recoverCurrentQuestData, storageCurrentQuestConfirmedApi } = this.#dependencies;
    let quest: QuestActiveData;
    try {
      quest = await recoverCurrentQuestData(!this.stored?.round);
    } catch (error) {
      if ((error as AppError).code === NO_QUEST) await this.primeFetchTimer();
      throw error;
    }
    // The answer that brought it was lost, so nobody has seen what became of it.
    const isOther = quest.quest.id !== this.currentQuestId;
    await Promise.all([this.#storeQuest(quest), isOther && storageCurrentQuestConfirmedApi.set(false)]);
    await this.#read();
  };

  /** Asks for no quest for a day. */
  readonly primeFetchTimer = async (): Promise<void> => {
    const { storageCurrentQuestRoundApi, storageCurrentQuestApi, storageNextQuestFetchAvailableApi } =
      this.#dependencies;
    await Promise.all([
      storageCurrentQuestRoundApi.set(null),
      storageCurrentQuestApi.set(null),
      storageNextQuestFetchAvailableApi.set(wallNow() + FETCH_PAUSE),
    ]);
    await this.#read();
  };

  /** The user has been shown the result. */
  readonly confirmQuest = async (): Promise<void> => {
    await this.#dependencies.storageCurrentQuestConfirmedApi.set(true);
    await this.#read();
  };

  /** Takes the server's verdict. The next attempt begins with the first card. */
  readonly onQuestUpdate = async (answer: QuestActiveData): Promise<void> => {
    const { storageCurrentQuestRoundApi, storageCurrentQuestApi } = this.#dependencies;
    await storageCurrentQuestRoundApi.set(null);
    await storageCurrentQuestApi.set({ ...answer, task: this.currentTask ?? answer.task });
    await this.#read();
  };

  /** The deal to play: the one that was begun, or else the quest's own. */
  readonly getCurrentTaskRound = async (): Promise<RoundStateSerialized> => {
    await this.#read();
    if (!this.currentTask) throw new AppError(500, 'flow was not set up');
    const own = RoundRecord.parse(this.currentTask.round);
    const begun = this.stored?.round;
    return begun && isContinuation(begun, own) ? begun : own;
  };

  readonly saveCurrentTaskRound = (round: RoundState): void => {
    this.#dependencies.storageCurrentQuestRoundApi
      .set(StateUtils.serialize(round))
      .catch((error) => console.warn('WARN: the attempt was not stored', error));
  };

  async #storeQuest(quest: QuestActiveData): Promise<void> {
    const { storageCurrentQuestRoundApi, storageCurrentQuestApi, storageNextQuestAvailableApi } =
      this.#dependencies;
    await Promise.all([
      storageCurrentQuestRoundApi.set(null),
      storageCurrentQuestApi.set(quest),
      storageNextQuestAvailableApi.set(quest.quest.expires),
    ]);
  }

  async #read(): Promise<void> {
    const apis = this.#dependencies;
    const [quest, isConfirmed, round, nextAvailable, fetchAvailable] = await Promise.all([
      readIfAny(apis.storageCurrentQuestApi),
      readIfAny(apis.storageCurrentQuestConfirmedApi),
      readIfAny(apis.storageCurrentQuestRoundApi),
      readIfAny(apis.storageNextQuestAvailableApi),
      readIfAny(apis.storageNextQuestFetchAvailableApi),
    ]);
    runInAction(() => {
      this.stored = { quest, isConfirmed, round, nextAvailable, fetchAvailable };
    });
  }
}

const readIfAny = <T>(api: StorageApi<T>): Promise<T | undefined> =>
  readPatiently(api).catch(() => undefined);

/** It ticks once a second, as long as the moment lies ahead. */
function secondsUntil(moment = 0): number {
  const left = () => Math.max(0, (moment - wallNow()) / 1000);
  if (left() > 0) NOW.get();
  return left();
}

/** Whether a stored deal is the given one, played on by the rules. */
function isContinuation(begun: RoundStateSerialized, own: RoundStateSerialized): boolean {
  try {
    const isSameDeal =
      begun.player === own.player &&
      begun.first_round === own.first_round &&
      begun.deal.every((hand, seat) => isEqual(hand, own.deal[seat])) &&
      isEqual(begun.drop ?? [], own.drop ?? []) &&
      isEqual(begun.turns.slice(0, own.turns.length), own.turns);
    const round = StateUtils.deserialize(begun, Convention.createDefault('Sochi'));
    return isSameDeal && !StateValidateUtils.validateCreated(round);
  } catch {
    return false;
  }
}
