import type { Settings } from '../settings';
import { Accounts } from './Accounts';
import { type Database, openDatabase } from './database';
import { Players } from './Players';

/** Everything that is kept. */
export class Data {
  readonly database: Database;
  readonly accounts: Accounts;
  readonly players: Players;

  constructor(settings: Settings) {
    this.database = openDatabase(settings.dataFolder);
    this.accounts = new Accounts(this.database);
    this.players = new Players(this.database, this.accounts, settings.admins);
  }

  close(): void {
    this.database.close();
  }
}
