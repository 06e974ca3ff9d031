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
  /** Fails with 404 when there is none, and with 406 while another one is in progress. */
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
/** No quest is asked for so many ms after the server had none. */
const FETCH_PAUSE = 86_400_000;

/**
 * The quest of the day of whoever is signed in: a misère that he defends against, and what has become of his attempts.
 * Who is signed out has none; all others who play on the device find theirs as they have left it.
 */
export class DailyQuestModel {
  readonly #dependencies: DailyQuestDependencies;
  /** What a store held when it was last read. */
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

  /** The user's own. */
  @computed({ keepAlive: true }) private get store(): QuestStore | undefined {
    const { sessionOwner, storage } = this.#dependencies;
    const { id } = sessionOwner;
    return typeof id === 'number' ? new QuestStore(storage, id) : undefined;
  }

  /** Nothing until it is known who is signed in, and what he has. */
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

  /** When the next quest is due, in ms since 1970 by the device's clock. */
  get nextAvailable(): number | undefined {
    const moment = this.stored?.nextAvailable;
    return moment && this.toDevice(moment);
  }

  /** What the device's clock shows at a moment of the server's. */
  readonly toDevice = (moment: number): number => this.#dependencies.serverClock.toDevice(moment);

  /** Why the quest is over, when the server has said so: the same numbers as in the status. */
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

  /** By the server's clock. */
  #secondsUntil(moment?: number): number {
    return secondsUntil(moment && this.toDevice(moment));
  }

  /** Fails with 406 when another quest is in progress; then that one is at hand. */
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

  /** Takes the quest in progress as the server knows it. */
  readonly recoverCurrentQuest = async (): Promise<void> => {
    const { store } = this;
    try {
      // A quest that comes later would take the place of what has been played meanwhile.
      const answer = this.#dependencies.recoverCurrentQuestData(!this.stored?.round);
      await this.#take(await withTimeout(answer), store);
    } catch (error) {
      if ((error as AppError).code === NO_QUEST) await this.primeFetchTimer();
      throw error;
    }
  };

  /** Asks for no quest for a day. */
  readonly primeFetchTimer = (): Promise<void> =>
    this.#change({
      round: null,
      quest: null,
      fetchAvailable: this.#dependencies.serverClock.now() + FETCH_PAUSE,
    });

  /** The user is shown the result: neither that nor its pay comes a second time. */
  readonly confirmQuest = (): Promise<void> => this.#change({ shown: this.currentQuestId });

  /** Takes the server's verdict. The next attempt begins with the first card. */
  readonly onQuestUpdate = (answer: QuestActiveData): Promise<void> =>
    this.#change({ round: null, quest: { ...answer, task: this.currentTask ?? answer.task } });

  /**
   * Takes what the server has just said: another device may have gone on with the quest. The deal that was begun on this
   * one stays.
   */
  readonly onListed = async (quests: readonly QuestListItemData[]): Promise<void> => {
    const { currentQuest: own } = this;
    const last = quests.toSorted((a, b) => b.id - a.id)[0];
    const { type } = this.dailyQuestStatus;
    const isFree = type === 'FirstTime' || type === 'NextAvailable';
    if (isFree && this.store && last && last.id > this.currentQuestId) {
      // The user has had it elsewhere.
      await (last.finished ? this.#change({ nextAvailable: last.expires }) : this.recoverCurrentQuest());
      return;
    }
    if (!own || own.quest.finished !== null) return;
    const listed = quests.find(({ id }) => id === own.quest.id);
    const isAhead = listed !== undefined && listed.attempts.length > own.attempts.length;
    // Its answer has also told the time.
    const isTimeUp = own.quest.expires <= this.#dependencies.serverClock.now();
    const finished = listed?.finished ?? (isTimeUp ? own.quest.expires : null);
    if (!isAhead && finished === null) return;
    const { attempts } = isAhead ? listed : own;
    await this.#change({ quest: { ...own, attempts, quest: { ...own.quest, finished } } });
  };

  /** The task, and the deal of the attempt that was begun. */
  readonly readAttempt = async (): Promise<QuestAttempt> => {
    await this.#read();
    if (!this.currentTask) throw new AppError(500, 'flow was not set up');
    return { task: this.currentTask, round: this.stored?.round };
  };

  readonly saveAttempt = (round: RoundStateSerialized): void => {
    this.store?.write({ round }).catch((error) => console.warn('WARN: the attempt was not stored', error));
  };

  /** The quest belongs to who has asked for it. An attempt that nobody has judged goes on. */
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

  /** What older apps have kept belongs to who was signed in there. */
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
