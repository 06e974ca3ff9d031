import { AppError } from '../../src/core/utils/AppError';
import type { Database } from './database';

/** No service has longer ones. */
const MAX_TOKEN = 4096;

/** Of so many devices of a user the oldest is forgotten. */
const MAX_DEVICES = 20;

/** Where a user's devices can be reached by a push. */
export class PushTokens {
  constructor(private readonly database: Database) {}

  save(device: string, user: number, token: string, type: string): void {
    if (token.length + type.length > MAX_TOKEN) throw new AppError(413, 'The token is too long');
    this.database
      .prepare('INSERT OR REPLACE INTO push_tokens (device, user, token, type) VALUES (?, ?, ?, ?)')
      .run(device, user, token, type);
    this.database
      .prepare(
        `DELETE FROM push_tokens WHERE user = ? AND rowid NOT IN
           (SELECT rowid FROM push_tokens WHERE user = ? ORDER BY rowid DESC LIMIT ${MAX_DEVICES})`,
      )
      .run(user, user);
  }

  remove(device: string, user: number): void {
    this.database.prepare('DELETE FROM push_tokens WHERE device = ? AND user = ?').run(device, user);
  }
}
