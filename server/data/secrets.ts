import { createHash, randomBytes, scrypt, timingSafeEqual } from 'node:crypto';
import { promisify } from 'node:util';

const derive = promisify(scrypt) as (password: string, salt: Buffer, length: number) => Promise<Buffer>;

const KEY_LENGTH = 32;

/** The form in which a password is kept: the salt and what scrypt makes of both. */
export async function sealPassword(password: string): Promise<string> {
  const salt = randomBytes(16);
  const key = await derive(password.normalize(), salt, KEY_LENGTH);
  return `${salt.toString('base64')}:${key.toString('base64')}`;
}

export async function isPassword(password: string, sealed: string): Promise<boolean> {
  const [salt, key] = sealed.split(':').map((part) => Buffer.from(part, 'base64'));
  return timingSafeEqual(await derive(password.normalize(), salt!, KEY_LENGTH), key!);
}

/** Names a session or a link that nobody can guess. */
export const makeToken = (): string => randomBytes(24).toString('base64url');

export const hashToken = (token: string): string => createHash('sha256').update(token).digest('base64url');
