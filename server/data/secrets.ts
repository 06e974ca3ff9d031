import { createHash, randomBytes, scrypt, timingSafeEqual } from 'node:crypto';
import { promisify } from 'node:util';
import { AppError } from '../../src/core/utils/AppError';
import * as limits from '../limits';

const work = promisify(scrypt) as (password: string, salt: Buffer, length: number) => Promise<Buffer>;

const KEY_LENGTH = 32;

/** What is to be worked out, by the address that asks for it; the first one's turn is next. */
const waiting = new Map<string, (() => Promise<void>)[]>();
let isWorking = false;

/**
 * One after the other: it takes its time, and the same few threads read the app's files. The addresses take turns, so that who
 * asks for much waits for himself alone.
 */
function derive(password: string, salt: Buffer, address: string): Promise<Buffer> {
  const own = waiting.get(address) ?? [];
  if (own.length >= limits.WAITING_PASSWORDS) throw new AppError(503, 'Service Unavailable');
  waiting.set(address, own);
  return new Promise((resolve, reject) => {
    own.push(() => work(password.normalize(), salt, KEY_LENGTH).then(resolve, reject));
    if (!isWorking) void workOff();
  });
}

async function workOff(): Promise<void> {
  isWorking = true;
  for (const [address, [next, ...others]] of waiting) {
    // Behind all who wait already.
    waiting.delete(address);
    if (others.length > 0) waiting.set(address, others);
    await next!();
  }
  isWorking = false;
}

/** The form in which a password is kept: the salt and what scrypt makes of both. */
export async function sealPassword(password: string, address = ''): Promise<string> {
  const salt = randomBytes(16);
  const key = await derive(password, salt, address);
  return `${salt.toString('base64')}:${key.toString('base64')}`;
}

export async function isPassword(password: string, sealed: string, address: string): Promise<boolean> {
  const [salt, key] = sealed.split(':').map((part) => Buffer.from(part, 'base64'));
  return timingSafeEqual(await derive(password, salt!, address), key!);
}

/** Names a session or a link that nobody can guess. */
export const makeToken = (): string => randomBytes(24).toString('base64url');

export const hashToken = (token: string): string => createHash('sha256').update(token).digest('base64url');
