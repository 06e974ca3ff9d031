import type { Duplex } from 'node:stream';
import { monotonicNow } from '../src/platform/clock';
import { Allowance } from './Allowance';
import { THIS_MACHINE } from './http';
import * as limits from './limits';

/**
 * The connections to the rooms. What comes from an address takes time, also where it is no message: the library reads thousands
 * of its own signals before anybody else gets a turn. Who has used up his time is not read for a moment, and loses nothing.
 */
export class Connections {
  /** With the address of each. */
  readonly #addresses = new Map<Duplex, string>();
  readonly #work = new Allowance(limits.ROOMS_WORK);
  readonly #resting = new Set<string>();

  /** Has `listen` take the connection; false when nobody does. */
  add(socket: Duplex, address: string, listen: () => boolean): boolean {
    if (address !== THIS_MACHINE && this.#listOf(address).length >= limits.CONNECTIONS) return false;
    this.#addresses.set(socket, address);
    socket.once('close', () => this.#addresses.delete(socket));
    let begin = 0;
    socket.on('data', () => (begin = monotonicNow()));
    const isTaken = listen();
    socket.on('data', () => {
      if (!this.#work.take(address, monotonicNow() - begin) && address !== THIS_MACHINE) this.#rest(address);
    });
    // The library goes on by itself when it has read a large piece.
    socket.on('resume', () => this.#resting.has(address) && socket.pause());
    return isTaken;
  }

  end(): void {
    for (const socket of this.#addresses.keys()) socket.destroy();
  }

  #listOf(address: string): Duplex[] {
    return [...this.#addresses].flatMap(([socket, other]) => (other === address ? [socket] : []));
  }

  #rest(address: string): void {
    if (this.#resting.has(address)) return;
    this.#resting.add(address);
    for (const socket of this.#listOf(address)) socket.pause();
    setTimeout(() => {
      this.#resting.delete(address);
      for (const socket of this.#listOf(address)) socket.resume();
    }, limits.ROOMS_WORK.within);
  }
}
