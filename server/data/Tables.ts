import { type Database, inOneStep, type Statement, setPatience } from './database';

/** The parts of a saved table by name, each as a text. Only parts that have changed are written again. */
export type TableParts = Readonly<Record<string, string>>;

interface Row {
  readonly id: string;
  readonly part: string;
  readonly text: string;
}

/** Changes of a table that haven't been written yet. */
interface Change {
  parts: TableParts;
  isOver: boolean;
  /** Functions to run in the transaction that writes the changes. */
  readonly tasks: (() => void)[];
}

/**
 * Beginning of the names of parts that contain a finished deal. A table may have hundreds of them, so they
 * are only read when needed.
 */
export const FINISHED_DEAL_PREFIX = 'deal ';

/** Pause before a failed write is tried again, in ms. */
const RETRY_PAUSE = 250;

/** Saves the online tables, so that their games continue after a restart of the server. */
export class Tables {
  readonly #waiting = new Map<string, Change>();
  #timer?: NodeJS.Timeout;
  /** The error that keeps changes from being written, or `undefined` if everything is saved. */
  failure?: unknown;
  #isClosed = false;
  /**
   * These SQL statements are prepared only once, because all tables are written at the same moment if
   * everybody's connection breaks.
   */
  readonly #insert: Statement;
  readonly #delete: Statement;

  constructor(private readonly database: Database) {
    this.#insert = database.prepare('INSERT OR REPLACE INTO table_parts (id, part, text) VALUES (?, ?, ?)');
    this.#delete = database.prepare('DELETE FROM table_parts WHERE id = ?');
  }

  /** Returns all saved tables by id, without their finished deals. */
  list(): ReadonlyMap<string, TableParts> {
    const tables = new Map<string, Record<string, string>>();
    for (const { id, part, text } of this.#read(`part NOT LIKE '${FINISHED_DEAL_PREFIX}%'`)) {
      const parts = tables.get(id) ?? {};
      parts[part] = text;
      tables.set(id, parts);
    }
    return tables;
  }

  /** Returns the finished deals of a table by the names of their parts. */
  finishedDeals(id: string): TableParts {
    const rows = this.#read(`id = ? AND part LIKE '${FINISHED_DEAL_PREFIX}%'`, id);
    return Object.fromEntries(rows.map(({ part, text }) => [part, text]));
  }

  #read(condition: string, ...values: string[]): readonly Row[] {
    return this.database
      .prepare(`SELECT id, part, text FROM table_parts WHERE ${condition}`)
      .all(...values) as Row[];
  }

  /**
   * Saves parts of a table and runs `task` in the same transaction: either all of this is saved or nothing.
   * If the database fails, the games go on, and saving is tried again until it succeeds.
   */
  save(id: string, parts: TableParts, task?: () => void): void {
    this.#change(id, parts, false, task);
  }

  /** Deletes a table to which nobody can return, and runs `task` in the same transaction. */
  remove(id: string, task?: () => void): void {
    this.#change(id, {}, true, task);
  }

  /**
   * Writes the remaining changes and ignores all later ones. Call this before the rooms close, because they
   * would then delete their saved tables.
   */
  close(): void {
    this.#write();
    clearTimeout(this.#timer);
    this.#isClosed = true;
  }

  #change(id: string, parts: TableParts, isOver: boolean, task?: () => void): void {
    if (this.#isClosed) return;
    const change = this.#waiting.get(id) ?? { parts: {}, isOver: false, tasks: [] };
    change.parts = { ...change.parts, ...parts };
    change.isOver ||= isOver;
    if (task) change.tasks.push(task);
    this.#waiting.set(id, change);
    if (this.#timer === undefined) this.#write();
  }

  #write(): void {
    clearTimeout(this.#timer);
    this.#timer = undefined;
    for (const [id, change] of this.#waiting) {
      try {
        inOneStep(this.database, () => this.#apply(id, change));
        this.#waiting.delete(id);
      } catch (error) {
        this.#timer ??= setTimeout(() => this.#write(), RETRY_PAUSE);
        this.#complain(error);
        if (isBusy(error)) return;
      }
    }
    if (this.#timer || !this.failure) return;
    this.failure = undefined;
    setPatience(this.database, true);
    console.warn('Tables can be saved again');
  }

  /**
   * Logs the first of several failed writes. From then on, a write fails at once if another program is using
   * the database. Otherwise, all tables would have to wait at each attempt.
   */
  #complain(error: unknown): void {
    if (this.failure) return;
    this.failure = error;
    setPatience(this.database, false);
    console.error('Tables cannot be saved at the moment', error);
  }

  #apply(id: string, { parts, isOver, tasks }: Change): void {
    if (isOver) this.#delete.run(id);
    else for (const [part, text] of Object.entries(parts)) this.#insert.run(id, part, text);
    for (const task of tasks) task();
  }
}

const isBusy = (error: unknown): boolean => (error as { readonly code?: unknown }).code === 'SQLITE_BUSY';
