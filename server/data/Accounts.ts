import { setTimeout } from 'node:timers/promises';
import { isEmailValid, isNameValid, isPasswordValid, MAX_PASSWORD } from '../../src/common/accountRules';
import { IS_TAKEN, type TakenField } from '../../src/common/refusals';
import { AppError } from '../../src/core/utils/AppError';
import { wallNow } from '../../src/platform/clock';
import { Allowance } from '../Allowance';
import * as limits from '../limits';
import type { Database } from './database';
import { lookOf } from './lookOf';
import { hashPassword, hashToken, isPassword, makeToken } from './secrets';

const MINUTE = 60 * 1000;

/** How long a user has to wait before asking for another link to a new password, in ms. */
const LINK_PAUSE = 10 * MINUTE;
/** How long a link to a new password works, in ms. */
const LINK_LIFE = 60 * MINUTE;

/**
 * How long an account is kept after its user has asked to delete it, in ms. Signing in within this time keeps
 * it. Users are promised that it is gone within 24 hours, and the server deletes such accounts every half
 * hour.
 */
const END_DELAY = 23 * 60 * MINUTE;

const DAY = 24 * 60 * MINUTE;

/** How long a session lasts after it was last used, in ms. */
const SESSION_LIFE = 365 * DAY;

/** Pause between two steps of `eraseEnded`, in ms. */
const ERASE_PAUSE = 50;

/** Number of rows about a user's games that are deleted in one step. There may be hundreds of thousands. */
const ERASE_ROWS = 5000;

/**
 * Number of expired sessions deleted in one step. They are scattered all over the database file, which makes
 * this slow.
 */
const ERASE_SESSIONS = 100;

/** Where a request comes from. */
interface Caller {
  readonly network: string;
  readonly deviceId?: string | undefined;
}

interface ResetLink {
  readonly token: string;
  readonly username: string;
  readonly email: string;
}

const keyOf = (text: string) => text.trim().toLowerCase();

/** Signs users up and in, keeps their sessions, changes lost passwords and deletes accounts. */
export class Accounts {
  /**
   * The hash that a password is compared with if there is no user of the given name. Without the comparison,
   * the quick answer would reveal that nobody has this name.
   */
  readonly #hashOfNobody = hashPassword(makeToken());

  readonly #passwords = new Allowance(limits.PASSWORD_TRIES);
  readonly #passwordsOfUser = new Allowance(limits.PASSWORD_TRIES_OF_USER);
  readonly #passwordsOfNetwork = new Allowance(limits.PASSWORD_TRIES_OF_NETWORK);
  readonly #accounts = new Allowance(limits.NEW_ACCOUNTS);
  readonly #emails = new Allowance(limits.EMAIL_TRIES);
  readonly #emailsOfUser = new Allowance(limits.EMAIL_TRIES_OF_USER);
  readonly #links = new Allowance(limits.PASSWORD_LINKS);

  /**
   * Called with the user's id after they have signed out or chosen a new password, and when their account is
   * marked for deletion or deleted.
   */
  onSessionEnd?: (user: number) => void;

  constructor(private readonly database: Database) {}

  async signUp(username: string, password: string, email: string, { network }: Caller): Promise<void> {
    if (!isNameValid(username) || !isEmailValid(email) || !isPasswordValid(password)) {
      throw new AppError(400, 'The name, the address or the password is not valid');
    }
    this.#requireFree(username, email, network);
    this.#passwordsOfNetwork.spend(network);
    const hash = await hashPassword(password, network);
    // While the password was being hashed, somebody else may have taken the name or the address.
    this.#requireFree(username, email, network);
    // Count the new account only now, so that refused attempts don't use up the limit of the network.
    this.#accounts.spend(network);
    this.database
      .prepare(
        `INSERT INTO users (username, name_key, email, email_key, password, created) VALUES (?, ?, ?, ?, ?, ?)`,
      )
      .run(username.trim(), keyOf(username), email.trim(), keyOf(email), hash, wallNow());
  }

  #requireFree(username: string, email: string, network: string): void {
    const isTaken = (condition: string, text: string) =>
      this.database.prepare(`SELECT 1 FROM users WHERE ${condition}`).get(keyOf(text)) !== undefined;
    const taken: TakenField[] = [];
    if (isTaken(`${lookOf('name_key')} = ${lookOf('?')}`, username)) taken.push('username');
    if (isTaken('email_key = ?', email)) taken.push('email');
    if (taken.length === 0) return;
    // The error reveals that an account exists. So each network gets only a limited number of these errors.
    this.#emails.spend(network);
    throw new AppError(403, `${IS_TAKEN} ${taken.join(' ')}`);
  }

  /** Returns the token of a new session. Throws if the name or the password is wrong. */
  async signIn(username: string, password: string, caller: Caller): Promise<string> {
    const user = this.database
      .prepare('SELECT id, password FROM users WHERE name_key = ? AND COALESCE(end_asked >= ?, TRUE)')
      .get(keyOf(username), wallNow() - END_DELAY) as { id: number; password: string } | undefined;
    if (!this.#mayTry(user?.id, caller)) throw new AppError(429, 'Too Many Requests');
    const hash = user?.password ?? (await this.#hashOfNobody);
    const isRight = password.length <= MAX_PASSWORD && (await isPassword(password, hash, caller.network));
    // The user may have changed the password during the check. Make sure that the old one no longer works.
    const isStillRight =
      isRight &&
      this.database.prepare('SELECT 1 FROM users WHERE password = ? AND id = ?').get(hash, user?.id);
    if (!user || !isStillRight) throw new AppError(401, 'Unauthorized');
    this.#rememberDevice(user.id, caller);

    const token = makeToken();
    this.database
      .prepare('INSERT INTO sessions (hash, user, created) VALUES (?, ?, ?)')
      .run(hashToken(token), user.id, wallNow());
    this.database
      .prepare(
        `DELETE FROM sessions WHERE user = ? AND hash NOT IN
           (SELECT hash FROM sessions WHERE user = ? ORDER BY created DESC LIMIT ${limits.SESSIONS_OF_USER})`,
      )
      .run(user.id, user.id);
    this.database.prepare('UPDATE users SET end_asked = NULL, end_reason = NULL WHERE id = ?').run(user.id);
    return token;
  }

  /**
   * Whether another password may be tried. All unknown names count as one user. Tries on a device that the
   * user has used before are counted separately, so that nobody else can lock the user out.
   */
  #mayTry(user: number | undefined, { network, deviceId }: Caller): boolean {
    if (user !== undefined && deviceId !== undefined) {
      const device = hashToken(deviceId);
      const known = this.database
        .prepare('SELECT 1 FROM devices WHERE user = ? AND hash = ?')
        .get(user, device);
      if (known && this.#passwords.take(`${user} ${device}`)) return true;
    }
    return (
      this.#passwords.take(`${user} ${network}`) &&
      this.#passwordsOfNetwork.take(network) &&
      (user === undefined || this.#passwordsOfUser.take(user))
    );
  }

  #rememberDevice(user: number, { deviceId }: Caller): void {
    if (deviceId === undefined) return;
    this.database
      .prepare('INSERT OR REPLACE INTO devices (user, hash) VALUES (?, ?)')
      .run(user, hashToken(deviceId));
    this.database
      .prepare(
        `DELETE FROM devices WHERE user = ? AND rowid NOT IN
           (SELECT rowid FROM devices WHERE user = ? ORDER BY rowid DESC LIMIT ${limits.DEVICES_OF_USER})`,
      )
      .run(user, user);
  }

  signOut(token: string): void {
    const user = this.userOf(token);
    this.database.prepare('DELETE FROM sessions WHERE hash = ?').run(hashToken(token));
    if (user !== undefined) this.onSessionEnd?.(user);
  }

  /** Returns the id of the user to whom a session belongs, or `undefined` if it has ended. */
  userOf(token: string): number | undefined {
    const hash = hashToken(token);
    const now = wallNow();
    const session = this.database
      .prepare('SELECT user, created FROM sessions WHERE hash = ? AND created > ?')
      .get(hash, now - SESSION_LIFE) as { user: number; created: number } | undefined;
    if (session && session.created < now - DAY) {
      this.database.prepare('UPDATE sessions SET created = ? WHERE hash = ?').run(now, hash);
    }
    return session?.user;
  }

  /** Ends all sessions of a user and marks the account for deletion, which `eraseEnded` carries out later. */
  askForEnd(user: number, reason: string): void {
    this.database
      // If the account is already marked for deletion, keep the earlier time: a user must not delay a
      // deletion that the operator has ordered.
      .prepare('UPDATE users SET end_asked = COALESCE(end_asked, ?), end_reason = ? WHERE id = ?')
      .run(wallNow(), reason, user);
    this.#endSessions(user);
  }

  /**
   * Deletes expired sessions, and accounts that were marked for deletion long enough ago. There may be
   * thousands, and all tables have to wait in the meantime, so this is done in steps of a few ms.
   */
  async eraseEnded(signal?: AbortSignal): Promise<void> {
    const { database } = this;
    const eraseSessions = database.prepare(
      `DELETE FROM sessions WHERE rowid IN (SELECT rowid FROM sessions WHERE created < ? LIMIT ${ERASE_SESSIONS})`,
    );
    while (eraseSessions.run(wallNow() - SESSION_LIFE).changes === ERASE_SESSIONS) {
      await setTimeout(ERASE_PAUSE, undefined, { signal, ref: false });
    }
    const findOne = database.prepare('SELECT id FROM users WHERE end_asked < ? LIMIT 1');
    const eraseRows = ['seats', 'rating_changes'].map((table) =>
      database.prepare(
        `DELETE FROM ${table} WHERE rowid IN (SELECT rowid FROM ${table} WHERE user = ? LIMIT ${ERASE_ROWS})`,
      ),
    );
    const eraseOne = database.prepare('DELETE FROM users WHERE id = ?');
    for (;;) {
      const user = findOne.get(wallNow() - END_DELAY) as { readonly id: number } | undefined;
      if (!user) return;
      const hasMore = eraseRows.some((rows) => rows.run(user.id).changes === ERASE_ROWS);
      if (!hasMore) {
        eraseOne.run(user.id);
        // Close the user's connections. There may still be some if the operator has ordered the deletion.
        this.onSessionEnd?.(user.id);
      }
      await setTimeout(ERASE_PAUSE, undefined, { signal, ref: false });
    }
  }

  #endSessions(user: number): void {
    this.database.prepare('DELETE FROM sessions WHERE user = ?').run(user);
    this.onSessionEnd?.(user);
  }

  /**
   * Creates a link to a new password. If the user has had one only minutes ago, returns instead how long to
   * wait, in ms. Mail the link to the returned address, not to `email`: the two may differ in upper and lower
   * case.
   */
  makeResetLink(name: string, email: string, { network }: Caller): ResetLink | { readonly wait: number } {
    this.#emails.spend(network);
    const user = this.database
      .prepare('SELECT id, username, email, email_key FROM users WHERE name_key = ?')
      .get(keyOf(name)) as { id: number; username: string; email: string; email_key: string } | undefined;
    if (user) this.#emailsOfUser.spend(`${user.id} ${network}`);
    if (user?.email_key !== keyOf(email)) throw new AppError(404, 'Not Found');
    const now = wallNow();
    this.database.prepare('DELETE FROM reset_links WHERE created <= ?').run(now - LINK_LIFE);
    const { last } = this.database
      .prepare('SELECT MAX(created) AS last FROM reset_links WHERE user = ?')
      .get(user.id) as { last: number | null };
    const wait = (last ?? -Infinity) + LINK_PAUSE - now;
    if (wait > 0) return { wait };
    this.#links.spend(network);

    const token = makeToken();
    this.database
      .prepare('INSERT INTO reset_links (user, hash, created) VALUES (?, ?, ?)')
      .run(user.id, hashToken(token), now);
    return { token, username: user.username, email: user.email };
  }

  /** Deletes a link that couldn't be mailed, so that the user can ask for another one at once. */
  dropResetLink(token: string): void {
    this.database.prepare('DELETE FROM reset_links WHERE hash = ?').run(hashToken(token));
  }

  /**
   * Returns the user who may choose a new password with this link, or `undefined` if the link doesn't work
   * any more.
   */
  userOfLink(token: string): { readonly id: number; readonly username: string } | undefined {
    return this.database
      .prepare(
        `SELECT users.id, username FROM reset_links JOIN users ON users.id = user
         WHERE hash = ? AND reset_links.created > ?`,
      )
      .get(hashToken(token), wallNow() - LINK_LIFE) as { id: number; username: string } | undefined;
  }

  /**
   * Sets the new password of a user who has opened a link to it, and ends all links and sessions of this
   * user. Returns false if the link doesn't work any more or the password is not valid.
   */
  async resetPassword(token: string, password: string, network: string): Promise<boolean> {
    if (!isPasswordValid(password) || !this.userOfLink(token)) return false;
    const hash = await hashPassword(password, network);
    const user = this.userOfLink(token);
    if (!user) return false;
    this.database.prepare('UPDATE users SET password = ? WHERE id = ?').run(hash, user.id);
    this.database.prepare('DELETE FROM reset_links WHERE user = ?').run(user.id);
    this.#endSessions(user.id);
    return true;
  }

  logEntry(user: number, caller: Caller): void {
    this.database.prepare('UPDATE users SET last_entry = ? WHERE id = ?').run(wallNow(), user);
    this.#rememberDevice(user, caller);
  }
}
