import type {
  QuestActiveData,
  QuestDifficulty,
  QuestLeaderData,
  QuestListItemData,
} from '../../../src/common/data/QuestData';
import { MAX_QUEST_ATTEMPTS } from '../../../src/common/questRules';
import { AppError } from '../../../src/core/utils/AppError';
import { wallNow } from '../../../src/platform/clock';
import type { Database, Statement } from '../database';
import type { Reader } from '../Reader';
import { countForcedTricks, playTurns } from './judgeTurns';
import { Tasks } from './Tasks';

/** Minimum time for a quest, in ms, even if it is begun late in the evening. */
const MIN_QUEST_TIME = 4 * 3_600_000;

/** Maximum number of players whose results are sent with each quest of a list. */
const MAX_RESULTS = 200;

/** Maximum number of players on the list of those who have done best in quests. */
const MAX_LEADERS = 200;

interface QuestRow {
  readonly id: number;
  readonly task_id: number;
  readonly created: number;
  readonly expires: number;
  readonly finished: number | null;
  /** The number of tricks that the declarer had to take in each attempt, as a JSON list. */
  readonly attempts: string;
  /** The cards played in each attempt, as JSON. */
  readonly turns: string;
  readonly goal: number;
  readonly difficulty: QuestDifficulty;
  readonly round: string;
}

/**
 * Selects quests with their deals. If the time for a quest is over, it counts as finished. The first
 * parameter is the current time.
 */
const SELECT_QUESTS = `
SELECT quests.id, task AS task_id, created, expires, attempts, turns, goal, difficulty, round,
  COALESCE(finished, CASE WHEN expires <= ? THEN expires END) AS finished
FROM quests JOIN tasks ON tasks.id = task`;

interface LeaderRow {
  readonly username: string;
  readonly avatar: string | null;
  readonly attempts: string;
}

/**
 * Selects the users who have earned the most stars, because the app ranks them by these. The rules for stars
 * are those of the app's `StarsTools.ts`. The first parameter is the start of the period, the second the
 * current time. Don't remove the plus in "+user": without it, the database would read everybody's quests of
 * all times.
 */
const selectLeaders = (condition: string): string => `
SELECT username, avatars.name AS avatar,
  SUM((SELECT (MAX(value) > 0) + (MAX(value) >= goal) * (1 + (MAX(value) = attempts ->> 0))
    FROM json_each(attempts))) AS stars,
  json_group_array(json_object('attempts', json(attempts), 'goal', goal)) AS attempts
FROM quests JOIN tasks ON tasks.id = task JOIN users ON users.id = user LEFT JOIN avatars USING (user)
WHERE quests.created > ? AND attempts <> '[]' AND (finished IS NOT NULL OR expires <= ?) ${condition}
GROUP BY +user ORDER BY stars DESC LIMIT ${MAX_LEADERS}`;

/** For each player, the number of tricks that the declarer had to take in each attempt. */
type Results = readonly (readonly number[])[];

/**
 * The quests of the day. Everybody gets the same deal; this class judges what users make of it, and lists the
 * results.
 */
export class Quests {
  readonly tasks: Tasks;
  /** Results of quests that nobody can play any more, by the id of the task. */
  readonly #pastResults = new Map<number, Results>();
  readonly #selectResults: Statement;

  constructor(
    private readonly database: Database,
    private readonly reader: Reader,
  ) {
    this.tasks = new Tasks(database);
    // Reads all results of a quest as one text, which is five times faster than row by row. Somebody who has
    // played for years needs the results of thousands of quests.
    this.#selectResults = database.prepare(
      `SELECT json_group_array(json(attempts)) AS 'all' FROM (SELECT attempts FROM quests
         WHERE task = ? AND attempts <> '[]' ORDER BY id DESC LIMIT ${MAX_RESULTS})`,
    );
  }

  /**
   * Gives a user today's quest. Throws until the time for their last quest is over, even if they have
   * finished it. The app can then load the last quest with `recover`.
   */
  async create(user: number): Promise<QuestActiveData> {
    const task = await this.tasks.findToday();
    const last = this.#findLast(user);
    const isOver = !last || last.expires <= wallNow();
    if (!isOver || !this.#give(user, task)) throw new AppError(406, 'The last quest is still running');
    return toActive(this.#findLast(user)!);
  }

  /** Starts a quest with this task for a user. Returns false if the user has already had the task. */
  #give(user: number, task: number): boolean {
    const expires = Math.max(nextMidnight(), wallNow() + MIN_QUEST_TIME);
    const { changes } = this.database
      .prepare('INSERT OR IGNORE INTO quests (user, task, created, expires) VALUES (?, ?, ?, ?)')
      .run(user, task, wallNow(), expires);
    return changes > 0;
  }

  /**
   * Returns the user's last quest, or today's if they have had none. An app calls this if an answer about the
   * quest got lost, or if the user has begun it on another device. The user doesn't lose an attempt.
   */
  async recover(user: number): Promise<QuestActiveData> {
    const quest = this.#findLast(user);
    return quest ? toActive(quest) : this.create(user);
  }

  /**
   * Judges and saves an attempt. Changes nothing if the same cards have been sent before or the quest is
   * finished.
   */
  check(user: number, id: number, turns: readonly number[]): QuestActiveData {
    const quest = this.#find(user, id);
    const positions = playTurns(quest.round, turns);
    const played: readonly (readonly number[])[] = JSON.parse(quest.turns);
    const isKnown = played.some((other) => other.join() === turns.join());
    if (isKnown || quest.finished !== null) return toActive(quest);

    const attempts = [...JSON.parse(quest.attempts), countForcedTricks(positions)];
    this.database
      .prepare('UPDATE quests SET attempts = ?, turns = ?, finished = ? WHERE id = ?')
      .run(
        JSON.stringify(attempts),
        JSON.stringify([...played, turns]),
        attempts.length >= MAX_QUEST_ATTEMPTS ? wallNow() : null,
        id,
      );
    return toActive(this.#find(user, id));
  }

  stop(user: number, id: number): QuestActiveData {
    const quest = this.#find(user, id);
    if (quest.finished === null) {
      this.database.prepare('UPDATE quests SET finished = ? WHERE id = ?').run(wallNow(), id);
    }
    return toActive(this.#find(user, id));
  }

  detailsOf(user: number, ids: readonly number[]): ReadonlyMap<number, QuestActiveData> {
    const wanted = new Set(ids);
    const quests = this.#listRows(user).filter(({ id }) => wanted.has(id));
    return new Map(quests.map((quest) => [quest.id, toActive(quest)]));
  }

  listOf(user: number): QuestListItemData[] {
    return this.#listRows(user).map(({ attempts, round, turns, ...quest }) => ({
      ...quest,
      attempts: JSON.parse(attempts),
      stats: this.#resultsOf(quest),
    }));
  }

  /** Returns the newest results of all players for a task. */
  #resultsOf({ task_id, expires }: Pick<QuestRow, 'task_id' | 'expires'>): Results {
    const known = this.#pastResults.get(task_id);
    if (known) return known;
    const { all } = this.#selectResults.get(task_id) as { all: string };
    const results: Results = JSON.parse(all);
    // Keep the results in memory only when they can't change any more. Users who began the quest late in the
    // evening may play on after midnight.
    if (expires + MIN_QUEST_TIME <= wallNow()) this.#pastResults.set(task_id, results);
    return results;
  }

  /**
   * Lists the players who have attempted quests since a certain time, the best first, with their results.
   * Quests that are still running don't count.
   */
  async listLeaders(since: number): Promise<QuestLeaderData[]> {
    const rows = await this.reader.read<LeaderRow>(selectLeaders(''), since, wallNow());
    return rows.map(toLeader);
  }

  /** Returns the entry that `listLeaders` would have for one user, or `undefined` if it would have none. */
  findLeader(since: number, user: number): QuestLeaderData | undefined {
    const row = this.database.prepare(selectLeaders('AND user = ?')).get(since, wallNow(), user);
    return row ? toLeader(row as LeaderRow) : undefined;
  }

  #listRows(user: number): QuestRow[] {
    return this.database
      .prepare(`${SELECT_QUESTS} WHERE user = ? ORDER BY quests.id DESC`)
      .all(wallNow(), user) as QuestRow[];
  }

  #findLast(user: number): QuestRow | undefined {
    return this.database
      .prepare(`${SELECT_QUESTS} WHERE user = ? ORDER BY task DESC LIMIT 1`)
      .get(wallNow(), user) as QuestRow | undefined;
  }

  #find(user: number, id: number): QuestRow {
    const quest = this.database
      .prepare(`${SELECT_QUESTS} WHERE user = ? AND quests.id = ?`)
      .get(wallNow(), user, id) as QuestRow | undefined;
    if (!quest) throw new AppError(404, 'Not Found');
    return quest;
  }
}

const toActive = ({ id, task_id, created, expires, finished, ...row }: QuestRow): QuestActiveData => ({
  attempts: JSON.parse(row.attempts),
  difficulty: row.difficulty,
  quest: { created, expires, finished, id, task_id },
  task: { disabled: false, goal: row.goal, id: task_id, round: row.round },
});

const toLeader = ({ attempts, avatar, username }: LeaderRow): QuestLeaderData => ({
  attempts: JSON.parse(attempts),
  avatar: avatar && `/avatars/${avatar}`,
  username,
});

/** Returns the next midnight in the server's time zone. */
const nextMidnight = (): number => new Date(wallNow()).setHours(24, 0, 0, 0);
