import { QuestActiveData } from '../../common/data/QuestData';
import { RoundRecord } from '../../common/data/RoundRecord';
import type { JsonType } from '../../common/json/JsonType';
import { bool, float, int } from '../../common/json/kinds';
import type { RoundStateSerialized } from '../../core/object/RoundStateSerialized';
import { readPatiently } from '../../modules/persistence/readPatiently';
import type { StorageApi } from '../../modules/persistence/StorageApi';
import { StorageKey, StoredKey } from '../../modules/persistence/StorageKey';
import type { StorageProxy } from '../../modules/persistence/StorageProxy';
import { UNNAMED } from '../client/account/SessionOwner';

/** What the device stores about a user's quests. Values that are missing or can't be read are `undefined`. */
export interface StoredQuest {
  readonly quest?: QuestActiveData;
  /** The id of the last quest whose result the user has seen. */
  readonly shown?: number;
  /** The deal of the attempt in progress. */
  readonly round?: RoundStateSerialized;
  /** When the next quest is due, in ms since 1970 by the server's clock. */
  readonly nextAvailable?: number;
  /** The app doesn't ask for a new quest before this moment, in ms since 1970 by the server's clock. */
  readonly fetchAvailable?: number;
}

type Apis = { readonly [Name in keyof StoredQuest]-?: StorageApi<NonNullable<StoredQuest[Name]>> };

/** Values to store. `null` removes one, and `undefined` leaves it as it is. */
type Changes = { readonly [Name in keyof StoredQuest]: StoredQuest[Name] | null };

/** Reads and writes the stored quests of one user. */
export class QuestStore {
  /** The user's id, or `UNNAMED` for data that an older app has stored without one. */
  readonly owner: number;
  readonly #apis: Apis;
  /**
   * Older apps stored the last quest, and whether its result had been shown. If it had, it isn't shown again.
   */
  readonly #olderQuestApi: StorageApi<QuestActiveData>;
  readonly #isConfirmedApi: StorageApi<boolean>;

  constructor(storage: Pick<StorageProxy, 'api'>, owner: number) {
    this.owner = owner;
    // Older apps stored the quests of all users under the same keys.
    const api = <T>(key: StoredKey, type: JsonType<T>) =>
      storage.api(owner === UNNAMED ? key : StoredKey.postfix(key, `_${owner}`), type);
    this.#apis = {
      quest: api(StorageKey.KEY_DAILY_QUEST_ACTIVE_DATA, QuestActiveData),
      shown: api(StorageKey.KEY_DAILY_QUEST_SHOWN, int),
      round: api(StorageKey.KEY_DAILY_QUEST_ACTIVE_ROUND, RoundRecord),
      nextAvailable: api(StorageKey.KEY_DAILY_QUEST_AVAILABLE, float),
      fetchAvailable: api(StorageKey.KEY_DAILY_QUEST_FETCH_AVAILABLE, float),
    };
    this.#olderQuestApi = storage.api(StorageKey.KEY_DAILY_QUEST_ACTIVE_DATA, QuestActiveData);
    this.#isConfirmedApi = storage.api(StorageKey.KEY_DAILY_QUEST_CONFIRMED, bool);
  }

  async read(): Promise<StoredQuest> {
    const apis = this.#apis;
    const [quest, shown, round, nextAvailable, fetchAvailable, older, isConfirmed] = await Promise.all([
      readIfAny(apis.quest),
      readIfAny(apis.shown),
      readIfAny(apis.round),
      readIfAny(apis.nextAvailable),
      readIfAny(apis.fetchAvailable),
      readIfAny(this.#olderQuestApi),
      readIfAny(this.#isConfirmedApi),
    ]);
    const shownBefore = isConfirmed ? older?.quest.id : undefined;
    return { quest, shown: shown ?? shownBefore, round, nextAvailable, fetchAvailable };
  }

  readonly write = async (changes: Changes): Promise<void> => {
    const names = Object.keys(changes) as (keyof Changes)[];
    await Promise.all(
      names.map((name) => {
        const value = changes[name];
        return value === undefined || (this.#apis[name] as StorageApi<unknown>).set(value);
      }),
    );
  };

  /** Moves all values to another store. Used when the id of an `UNNAMED` user becomes known. */
  async moveTo(other: QuestStore): Promise<void> {
    await other.write(await this.read());
    await this.write({ quest: null, shown: null, round: null, nextAvailable: null, fetchAvailable: null });
    await this.#isConfirmedApi.set(null);
  }
}

const readIfAny = <T>(api: StorageApi<T>): Promise<T | undefined> =>
  readPatiently(api).catch(() => undefined);
