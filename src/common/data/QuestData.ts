import type { ValueOf } from '../json/JsonType';
import { bool, date, float, int, list, map, nullable, oneOf, text } from '../json/kinds';
import { optional, record } from '../json/record';

/** How hard a quest is: unknown (0), easy (3), medium (2.25) or hard (1.5). */
export const QuestDifficulty = oneOf<0 | 3 | 2.25 | 1.5>(float, [0, 3, 2.25, 1.5]);
export type QuestDifficulty = ValueOf<typeof QuestDifficulty>;

/** How many tricks the misère player had to take in each of the user's attempts, oldest first. */
const attempts = list(int);

/** The misère of the day that a user has received, and how long they can play it. */
export const QuestData = record({
  created: date,
  expires: date,
  /** When the user finished the quest or the time for it ran out, or null if they may still try. */
  finished: nullable(date),
  id: int,
  task_id: int,
});
export type QuestData = ValueOf<typeof QuestData>;

export const QuestTaskData = record({
  disabled: bool,
  /** Number of tricks that the user should force the misère player to take. */
  goal: int,
  /** The deal, as the JSON of a `RoundRecord`. */
  round: text,
  id: optional(int, { takesNull: false }),
});
export type QuestTaskData = ValueOf<typeof QuestTaskData>;

/** A quest with its deal and the results of the user's attempts. */
export const QuestActiveData = record({
  attempts,
  quest: QuestData,
  task: QuestTaskData,
  difficulty: optional(QuestDifficulty),
});
export type QuestActiveData = ValueOf<typeof QuestActiveData>;

export const QuestListItemData = record({
  attempts,
  created: date,
  difficulty: QuestDifficulty,
  expires: date,
  finished: nullable(date),
  goal: int,
  id: int,
  /**
   * The results of the latest players who got the same deal. Each element lists the attempts of one player.
   */
  stats: list(attempts),
  task_id: int,
});
export type QuestListItemData = ValueOf<typeof QuestListItemData>;

export const QuestList = list(QuestListItemData);

/** Quests by id. */
export const QuestDetails = map(int, QuestActiveData);

const QuestResultData = record({ attempts, goal: int });

export const QuestLeaderData = record({
  attempts: list(QuestResultData),
  avatar: nullable(text),
  username: text,
  /** Whether this is the entry of the signed-in user. It comes first, whatever their result. */
  self: optional(bool),
});
export type QuestLeaderData = ValueOf<typeof QuestLeaderData>;

export const QuestLeaders = list(QuestLeaderData);
