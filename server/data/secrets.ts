import { createHash, randomBytes, scrypt, timingSafeEqual } from 'node:crypto';
import { promisify } from 'node:util';
import { AppError } from '../../src/core/utils/AppError';

const work = promisify(scrypt) as (password: string, salt: Buffer, length: number) => Promise<Buffer>;

const KEY_LENGTH = 32;

/** So many may wait for their passwords to be worked out. */
const MOST_WAITING = 100;

let last: Promise<unknown> = Promise.resolve();
let waiting = 0;

/** One after the other: it takes its time, and the same few threads read the app's files. */
async function derive(password: string, salt: Buffer): Promise<Buffer> {
  if (waiting >= MOST_WAITING) throw new AppError(503, 'Service Unavailable');
  waiting++;
  const key = last
    .then(() => work(password.normalize(), salt, KEY_LENGTH))
    .finally(() => {
      waiting--;
    });
  last = key.catch(() => {});
  return key;
}

/** The form in which a password is kept: the salt and what scrypt makes of both. */
export async function sealPassword(password: string): Promise<string> {
  const salt = randomBytes(16);
  const key = await derive(password, salt);
  return `${salt.toString('base64')}:${key.toString('base64')}`;
}

export async function isPassword(password: string, sealed: string): Promise<boolean> {
  const [salt, key] = sealed.split(':').map((part) => Buffer.from(part, 'base64'));
  return timingSafeEqual(await derive(password, salt!), key!);
}

/** Names a session or a link that nobody can guess. */
export const makeToken = (): string => randomBytes(24).toString('base64url');

export const hashToken = (token: string): string => createHash('sha256').update(token).digest('base64url');
