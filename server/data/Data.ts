import type { Settings } from '../settings';
import { Accounts } from './Accounts';
import { Avatars } from './Avatars';
import { type Database, databaseFile, lockFolder, openDatabase } from './database';
import { findFault } from './findFault';
import { Games } from './Games';
import { keepAnswers } from './keepAnswers';
import { Players } from './Players';
import { PushTokens } from './PushTokens';
import { Quests } from './quests/Quests';
import { Reader } from './Reader';
import { Reports } from './Reports';
import { Tables } from './Tables';

const HOUR = 60 * 60 * 1000;

/** Everything that the server stores: the database, the reports, and the classes that read and write them. */
export class Data {
  readonly database: Database;
  readonly accounts: Accounts;
  readonly avatars: Avatars;
  readonly games: Games;
  readonly players: Players;
  readonly pushTokens: PushTokens;
  readonly quests: Quests;
  readonly reports: Reports;
  readonly tables: Tables;
  /**
   * Returns an error code if accounts or games can't be saved, or `undefined` if they can. Anybody may ask,
   * and each check writes to the disk, so an answer is reused for five seconds.
   */
  readonly findFault: () => Promise<string | undefined>;
  readonly #reader: Reader;
  readonly #lock: { release(): void };
  readonly #timer: NodeJS.Timeout;
  readonly #end = new AbortController();

  constructor(settings: Settings) {
    this.#lock = lockFolder(settings.dataFolder);
    const database = openDatabase(settings.dataFolder);
    this.database = database;
    this.#reader = new Reader(databaseFile(settings.dataFolder));
    this.accounts = new Accounts(database);
    this.avatars = new Avatars(database, settings.dataFolder);
    this.games = new Games(database);
    this.players = new Players(database, this.#reader, this.accounts, settings.admins);
    this.pushTokens = new PushTokens(database, settings.dataFolder);
    this.quests = new Quests(database, this.#reader);
    this.reports = new Reports(settings.dataFolder);
    this.tables = new Tables(database);
    this.findFault = keepAnswers(() => findFault(settings.dataFolder, database, this.tables), 5000);
    this.#keepUp();
    this.#timer = setInterval(() => this.#keepUp(), HOUR / 2);
  }

  /**
   * Starts the regular tasks: deletes expired sessions and accounts that are marked for deletion, and
   * prepares deals for the coming quests.
   */
  #keepUp(): void {
    for (const task of [this.accounts.eraseEnded(this.#end.signal), this.quests.tasks.fillStock()]) {
      task.catch((error: Error) => {
        if (error.name !== 'AbortError') console.error(error);
      });
    }
  }

  async close(): Promise<void> {
    this.tables.close();
    this.quests.tasks.close();
    this.#end.abort();
    clearInterval(this.#timer);
    await this.#reader.close();
    // Move the last changes from SQLite's log into the database file, so that a copy of this file is
    // complete.
    this.database.exec('PRAGMA wal_checkpoint(TRUNCATE)');
    this.database.close();
    this.#lock.release();
  }
}
