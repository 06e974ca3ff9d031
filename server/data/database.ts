import { mkdirSync } from 'node:fs';
import { join } from 'node:path';
import Libsql from 'libsql';
import { steps } from './databaseSteps';

export type Database = Libsql.Database;
export type Statement = Libsql.Statement;

export const databaseFile = (folder: string): string => join(folder, 'dravik.db');

/**
 * Number of changed pages that SQLite collects in a log before it writes them into the database file. All
 * tables have to wait during this write, and a slow disk needs a second for a thousand pages.
 */
const LOG_PAGES = 200;

/** Opens the database in a folder. Creates it if there is none, and brings an older one up to date. */
export function openDatabase(folder: string): Database {
  const database = new Libsql(databaseFile(folder));
  try {
    setPatience(database, true);
    const version = readVersion(database);
    if (version > steps.length) {
      throw new Error(
        `The database in ${folder} comes from a newer server: it has version ${version}, and this server only knows versions up to ${steps.length}. Nothing was changed.`,
      );
    }
    // Foreign keys are off during the update, because one of its steps may replace a table that others refer
    // to.
    database.exec('PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL; PRAGMA foreign_keys = OFF;');
    database.exec(`PRAGMA wal_autocheckpoint = ${LOG_PAGES}`);
    steps.slice(version).forEach((step, index) => {
      inOneStep(database, () => {
        database.exec(step);
        database.exec(`PRAGMA user_version = ${version + index + 1}`);
      });
    });
    database.exec('PRAGMA foreign_keys = ON');
  } catch (error) {
    database.close();
    throw error;
  }
  return database;
}

/**
 * Runs `write` in a transaction: either everything that it writes is saved, or nothing. The library's own
 * `transaction` would hide that the disk is full: the database then rolls back by itself, and the library
 * fails when it tries to do the same.
 */
export function inOneStep<T>(database: Database, write: () => T): T {
  database.exec('BEGIN IMMEDIATE');
  try {
    const result = write();
    database.exec('COMMIT');
    return result;
  } catch (error) {
    if (database.inTransaction) database.exec('ROLLBACK');
    throw error;
  }
}

/**
 * Sets whether to wait while another program is writing to the database. The wait is a second at most,
 * because all tables are held up by it.
 */
export const setPatience = (database: Database, isPatient: boolean): void =>
  void database.exec(`PRAGMA busy_timeout = ${isPatient ? 1000 : 0}`);

/**
 * Locks a data folder for this server. Throws if another one is using it. The operating system releases the
 * lock when the process ends, even after a crash.
 */
export function lockFolder(folder: string): { release(): void } {
  mkdirSync(folder, { recursive: true });
  const lock = new Libsql(join(folder, 'server.lock'));
  try {
    lock.exec('PRAGMA journal_mode = MEMORY; BEGIN EXCLUSIVE');
  } catch {
    lock.close();
    throw new Error(`Another server is using the data in ${folder}`);
  }
  return { release: () => lock.close() };
}

const readVersion = (database: Database): number =>
  (database.prepare('PRAGMA user_version').get() as { readonly user_version: number }).user_version;
