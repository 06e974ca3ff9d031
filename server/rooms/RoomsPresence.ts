import type { Presence } from '@colyseus/core';

const ONLINE = 'online';
const TABLES = 'tables';
const RESTART = 'restart';
const SESSIONS = 'sessions';
const SITTINGS = 'sittings';

interface Sitting {
  readonly user: number;
  readonly table: string;
  /** It is the user's own table, and has just been opened. */
  readonly isNew: boolean;
}

/** What the rooms know of each other, wherever they run. */
export class RoomsPresence {
  readonly #stops: (() => void)[] = [];

  constructor(private readonly presence: Presence) {}

  /** A user has one connection more, or one less. */
  async countConnection(user: number, change: 1 | -1): Promise<void> {
    await this.presence.hincrby(ONLINE, String(user), change);
    this.presence.publish(ONLINE, user);
  }

  async isOnline(user: number): Promise<boolean> {
    return Number(await this.presence.hget(ONLINE, String(user))) > 0;
  }

  /** Tells of every user whose connections have changed. */
  onConnection(listener: (user: number) => void): void {
    this.#listen(ONLINE, listener);
  }

  /** Puts a table on the lobby's list, or takes it off. */
  listTable(id: string, entry: string | undefined): void {
    if (entry === undefined) this.presence.hdel(TABLES, id);
    else this.presence.hset(TABLES, id, entry);
    this.presence.publish(TABLES, { id, entry });
  }

  async tables(): Promise<Readonly<Record<string, string>>> {
    return this.presence.hgetall(TABLES);
  }

  onTable(listener: (table: { readonly id: string; readonly entry?: string }) => void): void {
    this.#listen(TABLES, listener);
  }

  announceRestart(): void {
    this.presence.publish(RESTART, true);
  }

  onRestart(listener: () => void): void {
    this.#listen(RESTART, listener);
  }

  /** A user has taken a seat, or has opened a table to do so. */
  announceSitting(sitting: Sitting): void {
    this.presence.publish(SITTINGS, sitting);
  }

  onSitting(listener: (sitting: Sitting) => void): void {
    this.#listen(SITTINGS, listener);
  }

  /** A session of a user has ended, and with it what hangs on it. */
  announceSessionEnd(user: number): void {
    this.presence.publish(SESSIONS, user);
  }

  onSessionEnd(listener: (user: number) => void): void {
    this.#listen(SESSIONS, listener);
  }

  close(): void {
    for (const stop of this.#stops) stop();
  }

  #listen<T>(topic: string, listener: (data: T) => void): void {
    this.presence.subscribe(topic, listener);
    this.#stops.push(() => void this.presence.unsubscribe(topic, listener));
  }
}
