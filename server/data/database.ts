import { mkdirSync } from 'node:fs';
import { join } from 'node:path';
import Libsql from 'libsql';
import { steps } from './databaseSteps';

export type Database = Libsql.Database;
export type Statement = Libsql.Statement;

export const databaseFile = (folder: string): string => join(folder, 'dravik.db');

/**
 * So many pages are written into a log, and then go to their places. All games wait for the disk meanwhile: a slow one takes a
 * second for a thousand, and somebody who talks without end fills them as fast.
 */
const LOG_PAGES = 200;

/** Opens the database of a folder, makes what is missing and brings an older one up to date. */
export function openDatabase(folder: string): Database {
  const database = new Libsql(databaseFile(folder));
  try {
    setPatience(database, true);
    const version = readVersion(database);
    if (version > steps.length) {
      throw new Error(
        `The database in ${folder} comes from a newer server: it has version ${version}, and this one knows ${steps.length}. Nothing was changed.`,
      );
    }
    // A step may build a table anew that others refer to.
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
 * All that is written by it stands, or nothing. On a full disk the database takes it back by itself: the library's own
 * `transaction` tries once more, and its complaint about that hides the reason.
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

/** Whether to wait for another program that writes. It is a second at most, since all games stand still meanwhile. */
export const setPatience = (database: Database, isPatient: boolean): void =>
  void database.exec(`PRAGMA busy_timeout = ${isPatient ? 1000 : 0}`);

/**
 * Refuses a folder that another server uses, and keeps others off it. The system takes the lock back when the process
 * ends, however it ends.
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
