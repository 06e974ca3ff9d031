import { readFileSync } from 'node:fs';
import { setTimeout } from 'node:timers/promises';
import { famousName } from '../../../src/common/data/famousTasks';
import { wallNow } from '../../../src/platform/clock';
import { type Database, inOneStep } from '../database';
import { DIFFICULTIES, findMisere, type Misere } from './findMisere';

/** The first deals for quests in every installation. They were found by `tools/quests.ts`. */
const firstMiseres: readonly Misere[] = JSON.parse(
  readFileSync(new URL('first.json', import.meta.url), 'utf8'),
);

/**
 * Number of deals to keep in stock for coming quests. Finding a deal takes up to a minute, and no user should
 * have to wait so long.
 */
const TASKS_IN_STOCK = 3;

/** The deals for the quests: those used so far, and a stock for the coming days. */
export class Tasks {
  readonly #end = new AbortController();
  #search?: Promise<void>;

  constructor(private readonly database: Database) {
    const add = database.prepare(
      `INSERT INTO spare_tasks (goal, difficulty, round) SELECT $goal, $difficulty, $round
       WHERE NOT EXISTS (SELECT 1 FROM tasks WHERE round = $round)
         AND NOT EXISTS (SELECT 1 FROM spare_tasks WHERE round = $round)`,
    );
    for (const misere of firstMiseres) add.run(misere);
  }

  close(): void {
    this.#end.abort();
  }

  /** Searches for deals until there are enough in stock. */
  fillStock(): Promise<void> {
    this.#search ??= this.#fillStock().finally(() => {
      this.#search = undefined;
    });
    return this.#search;
  }

  async #fillStock(): Promise<void> {
    while (this.#count('spare_tasks') < TASKS_IN_STOCK) {
      const turn = this.#count('tasks') + this.#count('spare_tasks');
      const misere = await findMisere(DIFFICULTIES[turn % DIFFICULTIES.length]!, this.#pause);
      this.database
        .prepare('INSERT INTO spare_tasks (goal, difficulty, round) VALUES ($goal, $difficulty, $round)')
        .run(misere);
    }
  }

  /**
   * Waits between two steps of a search for new deals. The search has a whole day, and must not slow down the
   * tables.
   */
  readonly #pause = () => setTimeout(50, undefined, { signal: this.#end.signal, ref: false });

  #count(table: 'tasks' | 'spare_tasks'): number {
    return (this.database.prepare(`SELECT COUNT(*) AS count FROM ${table}`).get() as { count: number }).count;
  }

  /** Returns the id of today's task. The first call of a day takes the task from the stock. */
  async findToday(): Promise<number> {
    const day = new Date(wallNow()).toLocaleDateString('sv');
    for (;;) {
      const task = this.#find(day) ?? this.#takeFromStock(day);
      if (task !== undefined) return task;
      await this.fillStock();
    }
  }

  #find(day: string): number | undefined {
    const task = this.database.prepare('SELECT id FROM tasks WHERE day = ?').get(day) as
      | { id: number }
      | undefined;
    return task?.id;
  }

  /**
   * Makes the oldest deal in stock the task of the day. Returns its id, or `undefined` if the stock is empty.
   * Two ids are never used, because the app shows special titles for them.
   */
  #takeFromStock(day: string): number | undefined {
    const { database } = this;
    return inOneStep(database, () => {
      const spare = database.prepare('SELECT * FROM spare_tasks ORDER BY id LIMIT 1').get() as
        | (Misere & { readonly id: number })
        | undefined;
      if (!spare) return undefined;
      const { last } = database.prepare('SELECT MAX(id) AS last FROM tasks').get() as { last: number | null };
      let id = (last ?? 0) + 1;
      while (famousName(id)) id++;
      database
        .prepare('INSERT INTO tasks (id, day, goal, difficulty, round) VALUES (?, ?, ?, ?, ?)')
        .run(id, day, spare.goal, spare.difficulty, spare.round);
      database.prepare('DELETE FROM spare_tasks WHERE id = ?').run(spare.id);
      return id;
    });
  }
}
