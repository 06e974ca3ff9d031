import { createHash, randomBytes, scrypt, timingSafeEqual } from 'node:crypto';
import { promisify } from 'node:util';
import { AppError } from '../../src/core/utils/AppError';
import { networkOf } from '../http';
import * as limits from '../limits';
import { Turns } from '../Turns';

const work = promisify(scrypt) as (password: string, salt: Buffer, length: number) => Promise<Buffer>;

const KEY_LENGTH = 32;

/** What is to be worked out, by the network that asks for it. */
const waiting = new Turns<() => Promise<void>>();
let isWorking = false;

/** One after the other: it takes its time, and the same few threads read the app's files. */
function derive(password: string, salt: Buffer, address: string): Promise<Buffer> {
  const network = networkOf(address);
  if (waiting.countOf(network) >= limits.WAITING_PASSWORDS) throw new AppError(503, 'Service Unavailable');
  return new Promise((resolve, reject) => {
    waiting.add(network, () => work(password.normalize(), salt, KEY_LENGTH).then(resolve, reject));
    if (!isWorking) void workOff();
  });
}

async function workOff(): Promise<void> {
  isWorking = true;
  for (let next = waiting.take(); next; next = waiting.take()) await next();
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
