import type { ValueOf } from '../json/JsonType';
import { bool, date, float, int, list, map, nullable, oneOf, text } from '../json/kinds';
import { optional, record } from '../json/record';

/** Unknown, easy, medium and hard. */
export const QuestDifficulty = oneOf<0 | 3 | 2.25 | 1.5>(float, [0, 3, 2.25, 1.5]);
export type QuestDifficulty = ValueOf<typeof QuestDifficulty>;

/** The user's tricks in each attempt, the oldest first. */
const attempts = list(int);

/** One user's quest of one day. */
export const QuestData = record({
  created: date,
  expires: date,
  /** When it was closed; null while it is open. */
  finished: nullable(date),
  id: int,
  task_id: int,
});
export type QuestData = ValueOf<typeof QuestData>;

export const QuestTaskData = record({
  disabled: bool,
  /** Tricks that the user must take. */
  goal: int,
  /** The deal, as the text of a round record. */
  round: text,
  id: optional(int, { takesNull: false }),
});
export type QuestTaskData = ValueOf<typeof QuestTaskData>;

/** A quest with its deal and the user's attempts. */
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
  /** The attempts of each player who had the same quest. */
  stats: list(attempts),
  task_id: int,
});
export type QuestListItemData = ValueOf<typeof QuestListItemData>;

export const QuestList = list(QuestListItemData);

/** Quests by their ids. */
export const QuestDetails = map(int, QuestActiveData);

const QuestResultData = record({ attempts, goal: int });

export const QuestLeaderData = record({
  attempts: list(QuestResultData),
  avatar: nullable(text),
  username: text,
  /** The entry of the signed-in user. */
  self: optional(bool),
});
export type QuestLeaderData = ValueOf<typeof QuestLeaderData>;

export const QuestLeaders = list(QuestLeaderData);
