import { AppError } from '../../src/core/utils/AppError';
import { type Handler, send } from '../http';
import * as limits from '../limits';
import type { Database } from './database';
import { makeToken } from './secrets';

/** How the kinds of pictures begin. What a sender calls them does not count. */
const KINDS: readonly (readonly [type: string, start: RegExp])[] = [
  ['image/png', /^\x89PNG/],
  ['image/jpeg', /^\xff\xd8\xff/],
  ['image/webp', /^RIFF.{4}WEBP/s],
];

/** The users' pictures. */
export class Avatars {
  constructor(private readonly database: Database) {}

  /** A new picture has a new address, so that nobody sees the old one from a cache. */
  save(user: number, content: Uint8Array): void {
    const start = Buffer.from(content.subarray(0, 16)).toString('latin1');
    const type = KINDS.find(([, pattern]) => pattern.test(start))?.[0];
    if (!type) throw new AppError(415, 'Not a picture that browsers know');
    if (content.length > limits.PICTURE) throw new AppError(413, 'The picture is too large');
    this.database
      .prepare('INSERT OR REPLACE INTO avatars (user, name, type, content) VALUES (?, ?, ?, ?)')
      .run(user, makeToken(), type, Buffer.from(content));
  }

  readonly handler: Handler = async (request, response, path) => {
    const name = /^\/avatars\/([\w-]+)$/.exec(path)?.[1];
    if (!name || request.method !== 'GET') return false;
    const found = this.database.prepare('SELECT type, content FROM avatars WHERE name = ?').get(name) as
      | { type: string; content: Buffer }
      | undefined;
    if (!found) return false;
    await send(response, found.type, found.content, {
      headers: { 'cache-control': 'public, max-age=31536000, immutable' },
    });
    return true;
  };
}
