import type { Duplex } from 'node:stream';
import { monotonicNow } from '../src/platform/clock';
import { networkOf, THIS_MACHINE } from './http';
import * as limits from './limits';

interface Line {
  readonly network: string;
  /** The player, or the address of a guest. */
  readonly owner: unknown;
  /** When it was last heard. */
  at: number;
}

/** What was heard within so many ms is in use: at a table everybody is asked each second. */
const ALIVE = 3000;

/** The connections to the rooms. */
export class Connections {
  readonly #lines = new Map<Duplex, Line>();

  /** Whether there is room for one more. */
  add(socket: Duplex, address: string, user: number | undefined): boolean {
    const line: Line = { network: networkOf(address), owner: user ?? address, at: monotonicNow() };
    if (line.network !== THIS_MACHINE && !this.#hasRoom(line)) return false;
    this.#lines.set(socket, line);
    socket.once('close', () => this.#lines.delete(socket));
    socket.on('data', () => (line.at = monotonicNow()));
    return true;
  }

  end(): void {
    for (const socket of this.#lines.keys()) socket.destroy();
  }

  /** Where there are too many, one of whoever has most makes way: nobody keeps out those beside him. */
  #hasRoom({ network, owner }: Line): boolean {
    const all = [...this.#lines].filter(([, line]) => line.network === network);
    if (all.length < limits.CONNECTIONS) return true;
    const counts = new Map<unknown, number>();
    for (const [, line] of all) counts.set(line.owner, (counts.get(line.owner) ?? 0) + 1);
    const most = Math.max(...counts.values());
    const own = 1 + (counts.get(owner) ?? 0);
    if (most === own) return false;
    const [socket, { at }] = all
      .filter(([, line]) => (own > most ? line.owner === owner : counts.get(line.owner) === most))
      .reduce((a, b) => (b[1].at < a[1].at ? b : a));
    // Otherwise the way to his table and that to the lobby would end each other in turn.
    if (own > most && monotonicNow() - at < ALIVE) return false;
    this.#lines.delete(socket);
    socket.destroy();
    return true;
  }
}
