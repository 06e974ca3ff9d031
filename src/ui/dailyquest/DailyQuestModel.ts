import { computed, computedStruct, observableRef, runInAction, when } from 'mobx';
import type {
  QuestActiveData,
  QuestDifficulty,
  QuestListItemData,
  QuestTaskData,
} from '../../common/data/QuestData';
import { MAX_QUEST_ATTEMPTS } from '../../common/questRules';
import type { RoundStateSerialized } from '../../core/object/RoundStateSerialized';
import { AppError } from '../../core/utils/AppError';
import { bindWithOldValue } from '../../core/utils/ObservableUtils';
import { withTimeout } from '../../core/utils/PromiseUtils';
import { secondsUntil } from '../../core/utils/TimerUtils';
import type { StorageProxy } from '../../modules/persistence/StorageProxy';
import type { ServerClock } from '../api/ServerClock';
import { type SessionOwner, UNNAMED } from '../client/account/SessionOwner';
import type { DailyQuestStatus } from './DailyQuestStatus';
import { QuestStore, type StoredQuest } from './QuestStore';

interface DailyQuestDependencies {
  /**
   * Gets a new quest from the server. Rejects with 404 if there is none, and with 406 if the user can't have
   * another one yet.
   */
  readonly createNewQuest: () => Promise<QuestActiveData>;
  readonly recoverCurrentQuestData: (withPenalty: boolean) => Promise<QuestActiveData>;
  readonly storage: Pick<StorageProxy, 'api'>;
  readonly sessionOwner: Pick<SessionOwner, 'id'>;
  readonly serverClock: Pick<ServerClock, 'isKnown' | 'now' | 'toDevice'>;
}

interface QuestAttempt {
  readonly task: QuestTaskData;
  readonly round?: RoundStateSerialized | undefined;
}

const NO_QUEST = 404;
const IN_PROGRESS = 406;
/** How long to wait before asking for a quest again if the server had none, in ms. */
const FETCH_PAUSE = 86_400_000;

/**
 * The quest of the day: a misère against which the user defends. The model knows the quest and the user's
 * attempts, and derives from them what the app offers next.
 *
 * The device stores one quest for each user, so it is still there when they sign in again. While nobody is
 * signed in, there is no quest.
 */
export class DailyQuestModel {
  readonly #dependencies: DailyQuestDependencies;
  /**
   * The quest that was last read, with the store of its user. Ignored if another user has signed in since.
   */
  @observableRef private accessor lastRead:
    | { readonly store: QuestStore; readonly quest: StoredQuest }
    | undefined;

  constructor(dependencies: DailyQuestDependencies) {
    this.#dependencies = dependencies;
    bindWithOldValue(
      () => this.store,
      (store, former) => void this.#open(store, former),
    );
  }

  /** The signed-in user's store, or `undefined` while nobody is signed in. */
  @computed({ keepAlive: true }) private get store(): QuestStore | undefined {
    const { sessionOwner, storage } = this.#dependencies;
    const { id } = sessionOwner;
    return typeof id === 'number' ? new QuestStore(storage, id) : undefined;
  }

  /**
   * What the device stores about the user's quests. `undefined` until this has been read and the server's
   * clock is known.
   */
  @computed private get stored(): StoredQuest | undefined {
    const { sessionOwner, serverClock } = this.#dependencies;
    if (!serverClock.isKnown) return undefined;
    if (sessionOwner.id === null) return {};
    return this.lastRead && this.lastRead.store === this.store ? this.lastRead.quest : undefined;
  }

  readonly whenRead = (): Promise<void> => when(() => this.stored !== undefined);

  get currentQuest(): QuestActiveData | undefined {
    return this.stored?.quest;
  }

  get currentTask(): QuestTaskData | undefined {
    return this.currentQuest?.task;
  }

  /** Number of tricks that the misère player took in each attempt, from the oldest to the newest. */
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

  /** When the next quest is due, in ms since 1970 by the device's clock. */
  get nextAvailable(): number | undefined {
    const moment = this.stored?.nextAvailable;
    return moment && this.toDevice(moment);
  }

  /** Converts a moment on the server's clock to the device's clock. */
  readonly toDevice = (moment: number): number => this.#dependencies.serverClock.toDevice(moment);

  /**
   * Why the quest is over: the `reason` in `DailyQuestStatus`. `undefined` until the server has confirmed
   * that it is over.
   */
  @computed private get endReason(): number | undefined {
    if (!this.currentQuest) return undefined;
    const { finished, expires } = this.currentQuest.quest;
    if (finished !== null) return finished < expires ? 1 : 0;
    return this.attemptsLeft <= 0 ? 2 : undefined;
  }

  @computed get hasCurrentQuest(): boolean {
    return this.endReason === undefined && this.#secondsUntil(this.currentQuest?.quest.expires) > 0;
  }

  get isFirstTime(): boolean {
    return this.dailyQuestStatus.type === 'FirstTime';
  }

  @computedStruct get dailyQuestStatus(): DailyQuestStatus {
    const { stored, currentQuest, endReason } = this;
    if (!stored) return { type: 'Loading' };
    const untilFetch = Math.ceil(this.#secondsUntil(stored.fetchAvailable));
    if (!this.hasCurrentQuest && untilFetch === 0 && stored.nextAvailable === undefined) {
      return { type: 'FirstTime' };
    }
    const untilNext = Math.ceil(this.#secondsUntil(stored.nextAvailable));
    if (this.hasCurrentQuest) return { type: 'HaveCurrent', time: untilNext };
    if (currentQuest && stored.shown !== currentQuest.quest.id)
      return endReason === undefined ? { type: 'TimeUp' } : { type: 'RequiresConfirm', reason: endReason };
    if (untilFetch > 0) return { type: 'FetchNotAvailable', time: untilFetch };
    return untilNext > 0 ? { type: 'NextNotAvailable', time: untilNext } : { type: 'NextAvailable' };
  }

  /** Seconds until `moment` on the server's clock, or 0 if it has passed. */
  #secondsUntil(moment?: number): number {
    return secondsUntil(moment && this.toDevice(moment));
  }

  /** Starts a new quest. If the user can't have one yet, loads their last one and rejects with 406. */
  readonly fetchNewQuest = async (): Promise<void> => {
    const { store } = this;
    try {
      await this.#take(await this.#dependencies.createNewQuest(), store);
    } catch (error) {
      const { code } = error as AppError;
      if (code === NO_QUEST) await this.primeFetchTimer();
      if (code === IN_PROGRESS) await this.recoverCurrentQuest();
      throw error;
    }
  };

  /** Loads the user's latest quest from the server. */
  readonly recoverCurrentQuest = async (): Promise<void> => {
    const { store } = this;
    try {
      // The server's answer is ignored after the timeout, because the user may have played on by then.
      const answer = this.#dependencies.recoverCurrentQuestData(!this.stored?.round);
      await this.#take(await withTimeout(answer), store);
    } catch (error) {
      if ((error as AppError).code === NO_QUEST) await this.primeFetchTimer();
      throw error;
    }
  };

  /** Makes the app wait a day before it asks for a quest again. */
  readonly primeFetchTimer = (): Promise<void> =>
    this.#change({
      round: null,
      quest: null,
      fetchAvailable: this.#dependencies.serverClock.now() + FETCH_PAUSE,
    });

  /** Records that the user sees the result of the quest, so that it is neither shown nor rewarded again. */
  readonly confirmQuest = (): Promise<void> => this.#change({ shown: this.currentQuestId });

  /** Stores the server's answer to an attempt or to ending the quest, and deletes the deal in play. */
  readonly onQuestUpdate = (answer: QuestActiveData): Promise<void> =>
    this.#change({ round: null, quest: { ...answer, task: this.currentTask ?? answer.task } });

  /**
   * Brings the quest up to date with the list from the server, because the user may have played it on another
   * device. The deal in play on this device is kept.
   */
  readonly onListed = async (quests: readonly QuestListItemData[]): Promise<void> => {
    const { currentQuest: own } = this;
    const last = quests.toSorted((a, b) => b.id - a.id)[0];
    const { type } = this.dailyQuestStatus;
    const isFree = type === 'FirstTime' || type === 'NextAvailable';
    if (isFree && this.store && last && last.id > this.currentQuestId) {
      // The user has started this quest on another device.
      await (last.finished ? this.#change({ nextAvailable: last.expires }) : this.recoverCurrentQuest());
      return;
    }
    if (!own || own.quest.finished !== null) return;
    const listed = quests.find(({ id }) => id === own.quest.id);
    const isAhead = listed !== undefined && listed.attempts.length > own.attempts.length;
    // The server has sent its time together with the list, so the device's clock needn't be right.
    const isTimeUp = own.quest.expires <= this.#dependencies.serverClock.now();
    const finished = listed?.finished ?? (isTimeUp ? own.quest.expires : null);
    if (!isAhead && finished === null) return;
    const { attempts } = isAhead ? listed : own;
    await this.#change({ quest: { ...own, attempts, quest: { ...own.quest, finished } } });
  };

  /** Returns the quest's deal and, if an attempt is in progress, how far the user has played it. */
  readonly readAttempt = async (): Promise<QuestAttempt> => {
    await this.#read();
    if (!this.currentTask) throw new AppError(500, 'flow was not set up');
    return { task: this.currentTask, round: this.stored?.round };
  };

  readonly saveAttempt = (round: RoundStateSerialized): void => {
    this.store?.write({ round }).catch((error) => console.warn('WARN: the attempt was not stored', error));
  };

  /**
   * Stores a quest from the server for the user who asked for it, even if somebody else has signed in since.
   * Deletes the deal in play if it belongs to another quest or to an attempt that is already over.
   */
  async #take(quest: QuestActiveData, store: QuestStore | undefined): Promise<void> {
    if (!store) return;
    const { quest: known } = await store.read();
    const isSame = known?.quest.id === quest.quest.id && known.attempts.length === quest.attempts.length;
    const changes = { quest, nextAvailable: quest.quest.expires };
    await this.#change(isSame ? changes : { ...changes, round: null }, store);
  }

  async #change(changes: Parameters<QuestStore['write']>[0], store = this.store): Promise<void> {
    await store?.write(changes);
    await this.#read();
  }

  /**
   * Reads the quest of the user who has signed in. If an older app stored it without a user id, it is first
   * moved to the store of this user.
   */
  async #open(store: QuestStore | undefined, former: QuestStore | undefined): Promise<void> {
    if (store && former?.owner === UNNAMED && former !== store) {
      await former
        .moveTo(store)
        .catch((error) => console.warn('WARN: a quest of an older app was not taken over', error));
    }
    await this.#read();
  }

  async #read(): Promise<void> {
    const { store } = this;
    const quest = await store?.read();
    runInAction(() => {
      if (store && quest && store === this.store) this.lastRead = { store, quest };
    });
  }
}
