import type { Duplex } from 'node:stream';
import { monotonicNow } from '../src/platform/clock';
import { Allowance } from './Allowance';
import { networkOf, THIS_MACHINE } from './http';
import * as limits from './limits';

interface Line {
  readonly network: string;
  /** The player, or the address of a guest. */
  readonly owner: unknown;
  /** The time that it had taken lately, in ms, and when it was last read. */
  work: number;
  at: number;
}

/** What a line has taken counts half after so many ms. */
const HALF_LIFE = 2000;

/** A new one counts as if it had taken so much: nobody comes first by connecting anew, in ms. */
const NEW = 10;

const workOf = ({ work, at }: Line, now: number): number => work * 0.5 ** ((now - at) / HALF_LIFE);

/**
 * The connections to the rooms. What comes from an address takes time, also where it is no message: the library reads thousands
 * of its own signals before anybody else gets a turn. A network that has used up its time is not read for a moment, and loses
 * nothing. Then those come first who have taken least: who sends without end holds up nobody beside him either.
 */
export class Connections {
  readonly #lines = new Map<Duplex, Line>();
  readonly #work = new Allowance(limits.ROOMS_WORK);
  readonly #resting = new Set<string>();

  /** Has `listen` take the connection; false when nobody does. */
  add(socket: Duplex, address: string, user: number | undefined, listen: () => boolean): boolean {
    const network = networkOf(address);
    const owner = user ?? address;
    if (network !== THIS_MACHINE && !this.#hasRoom(network, owner)) return false;
    const line: Line = { network, owner, work: NEW, at: monotonicNow() };
    this.#lines.set(socket, line);
    socket.once('close', () => this.#lines.delete(socket));
    let begin = 0;
    socket.on('data', () => (begin = monotonicNow()));
    const isTaken = listen();
    socket.on('data', () => {
      const now = monotonicNow();
      const work = now - begin;
      line.work = workOf(line, now) + work;
      line.at = now;
      if (!this.#work.take(network, work) && network !== THIS_MACHINE) this.#rest(network);
    });
    // The library goes on by itself when it has read a large piece.
    socket.on('resume', () => this.#resting.has(network) && socket.pause());
    return isTaken;
  }

  end(): void {
    for (const socket of this.#lines.keys()) socket.destroy();
  }

  /** Where there are too many, one of whoever has most makes way: nobody keeps out those beside him. */
  #hasRoom(network: string, owner: unknown): boolean {
    const all = this.#listOf(network);
    if (all.length < limits.CONNECTIONS) return true;
    const counts = new Map<unknown, number>();
    for (const [, line] of all) counts.set(line.owner, (counts.get(line.owner) ?? 0) + 1);
    const most = Math.max(...counts.values());
    const own = 1 + (counts.get(owner) ?? 0);
    if (most === own) return false;
    const [socket] = all
      .filter(([, line]) => (own > most ? line.owner === owner : counts.get(line.owner) === most))
      .reduce((a, b) => (b[1].at < a[1].at ? b : a));
    this.#lines.delete(socket);
    socket.destroy();
    return true;
  }

  #listOf(network: string): [Duplex, Line][] {
    return [...this.#lines].filter(([, line]) => line.network === network);
  }

  #rest(network: string): void {
    if (this.#resting.has(network)) return;
    this.#resting.add(network);
    for (const [socket] of this.#listOf(network)) socket.pause();
    setTimeout(() => {
      this.#resting.delete(network);
      const now = monotonicNow();
      const own = this.#listOf(network).sort(([, a], [, b]) => workOf(a, now) - workOf(b, now));
      for (const [socket] of own) socket.resume();
    }, limits.ROOMS_WORK.within);
  }
}
