import type { Duplex } from 'node:stream';
import { monotonicNow } from '../src/platform/clock';
import { Allowance } from './Allowance';
import { THIS_MACHINE } from './http';
import * as limits from './limits';

interface Line {
  readonly address: string;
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
 * of its own signals before anybody else gets a turn. An address that has used up its time is not read for a moment, and loses
 * nothing. Then those come first who have taken least: who sends without end holds up nobody behind the same address either.
 */
export class Connections {
  readonly #lines = new Map<Duplex, Line>();
  readonly #work = new Allowance(limits.ROOMS_WORK);
  readonly #resting = new Set<string>();

  /** Has `listen` take the connection; false when nobody does. */
  add(socket: Duplex, address: string, listen: () => boolean): boolean {
    if (address !== THIS_MACHINE && !this.#hasRoom(address)) return false;
    const line: Line = { address, work: NEW, at: monotonicNow() };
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
      if (!this.#work.take(address, work) && address !== THIS_MACHINE) this.#rest(address);
    });
    // The library goes on by itself when it has read a large piece.
    socket.on('resume', () => this.#resting.has(address) && socket.pause());
    return isTaken;
  }

  end(): void {
    for (const socket of this.#lines.keys()) socket.destroy();
  }

  /** Also in place of one that has long been silent. */
  #hasRoom(address: string): boolean {
    const own = this.#listOf(address);
    if (own.length < limits.CONNECTIONS) return true;
    const silentSince = monotonicNow() - limits.SILENCE;
    const silent = own.find(([, { at }]) => at < silentSince);
    silent?.[0].destroy();
    return silent !== undefined;
  }

  #listOf(address: string): [Duplex, Line][] {
    return [...this.#lines].filter(([, line]) => line.address === address);
  }

  #rest(address: string): void {
    if (this.#resting.has(address)) return;
    this.#resting.add(address);
    for (const [socket] of this.#listOf(address)) socket.pause();
    setTimeout(() => {
      this.#resting.delete(address);
      const now = monotonicNow();
      const own = this.#listOf(address).sort(([, a], [, b]) => workOf(a, now) - workOf(b, now));
      for (const [socket] of own) socket.resume();
    }, limits.ROOMS_WORK.within);
  }
}
