import { type Database, inOneStep, type Statement, setPatience } from './database';

/** A table in parts, each a text: only those that have changed are written. */
export type TableParts = Readonly<Record<string, string>>;

interface Row {
  readonly id: string;
  readonly part: string;
  readonly text: string;
}

/** What waits to be written of a table. */
interface Change {
  parts: TableParts;
  isOver: boolean;
  /** Belongs to the same step. */
  readonly tasks: (() => void)[];
}

/** Parts whose names begin so are many, and wait in the database until somebody needs them. */
export const FINISHED_DEAL_PREFIX = 'deal ';

/** So soon is a write tried again, in ms. */
const RETRY_PAUSE = 250;

/** The tables of the rooms, for a server after this one. */
export class Tables {
  readonly #waiting = new Map<string, Change>();
  #timer?: NodeJS.Timeout;
  /** Why something has yet to be written. */
  failure?: unknown;
  #isClosed = false;
  /** Read once: all tables are written at the same time when everybody's connection breaks. */
  readonly #insert: Statement;
  readonly #delete: Statement;

  constructor(private readonly database: Database) {
    this.#insert = database.prepare('INSERT OR REPLACE INTO table_parts (id, part, text) VALUES (?, ?, ?)');
    this.#delete = database.prepare('DELETE FROM table_parts WHERE id = ?');
  }

  /** Those that a server before this one has left, by their ids, without their finished deals. */
  list(): ReadonlyMap<string, TableParts> {
    const tables = new Map<string, Record<string, string>>();
    for (const { id, part, text } of this.#read(`part NOT LIKE '${FINISHED_DEAL_PREFIX}%'`)) {
      const parts = tables.get(id) ?? {};
      parts[part] = text;
      tables.set(id, parts);
    }
    return tables;
  }

  /** The finished deals of a table by their names. */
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
   * Writes parts of a table, and does the task in the same step: either all of it stands or nothing. What fails is tried
   * again until it succeeds; games do not wait for that.
   */
  save(id: string, parts: TableParts, task?: () => void): void {
    this.#change(id, parts, false, task);
  }

  /** Nobody comes back to the table. */
  remove(id: string, task?: () => void): void {
    this.#change(id, {}, true, task);
  }

  /** Whatever happens to the tables from now on is not theirs, but the server's end. */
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
    console.warn('The tables are written again');
  }

  /** Once. From now on nobody waits for another program: with each try all games would. */
  #complain(error: unknown): void {
    if (this.failure) return;
    this.failure = error;
    setPatience(this.database, false);
    console.error('Tables cannot be written at the moment', error);
  }

  #apply(id: string, { parts, isOver, tasks }: Change): void {
    if (isOver) this.#delete.run(id);
    else for (const [part, text] of Object.entries(parts)) this.#insert.run(id, part, text);
    for (const task of tasks) task();
  }
}

const isBusy = (error: unknown): boolean => (error as { readonly code?: unknown }).code === 'SQLITE_BUSY';
