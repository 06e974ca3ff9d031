import type { Duplex } from 'node:stream';
import { monotonicNow } from '../src/platform/clock';
import { Allowance } from './Allowance';
import { networkOf, THIS_MACHINE } from './http';
import * as limits from './limits';

interface Line {
  readonly network: string;
  /** The time that it had taken lately, in ms, and when it was last read. */
  work: number;
  at: number;
  begin(): void;
  end(): void;
}

/** What a line has taken counts half after so many ms. */
const HALF_LIFE = 2000;

/** A new one counts as if it had taken so much: nobody comes first by connecting anew, in ms. */
const NEW = 10;

/** Stands for all networks together. */
const ALL = '';

const workOf = ({ work, at }: Line, now: number): number => work * 0.5 ** ((now - at) / HALF_LIFE);

/**
 * The time that it takes to read what comes from strangers. It may be thousands of empty messages or requests in one piece, which
 * the libraries read before anybody else gets a turn. A network that has used up its time is not read for a moment, and loses
 * nothing. Then those come first who have taken least: who sends without end holds up nobody beside him either.
 */
export class ReadingTime {
  readonly #lines = new Map<Duplex, Line>();
  readonly #work = new Allowance(limits.READING);
  readonly #resting = new Set<string>();

  /** To be called when somebody listens to the connection, and again when somebody else does. */
  measure(socket: Duplex, address: string): void {
    const line = this.#lines.get(socket) ?? this.#add(socket, networkOf(address));
    socket.off('data', line.begin).prependListener('data', line.begin);
    socket.off('data', line.end).on('data', line.end);
  }

  #add(socket: Duplex, network: string): Line {
    let begin = 0;
    const line: Line = {
      network,
      work: NEW,
      at: monotonicNow(),
      begin: () => (begin = monotonicNow()),
      end: () => this.#count(line, monotonicNow() - begin),
    };
    this.#lines.set(socket, line);
    socket.once('close', () => this.#lines.delete(socket));
    // The libraries go on by themselves when they have read a large piece.
    socket.on('resume', () => this.#resting.has(network) && socket.pause());
    return line;
  }

  #count(line: Line, work: number): void {
    const now = monotonicNow();
    line.work = workOf(line, now) + work;
    line.at = now;
    const { network } = line;
    for (const who of [network, ALL]) this.#work.take(who, work);
    const isBusy = this.#work.sumOf(ALL) > limits.READING.within / 2;
    const most = isBusy ? limits.READING_WHEN_BUSY : limits.READING.most;
    if (this.#work.sumOf(network) > most && network !== THIS_MACHINE) this.#rest(network);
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
    }, limits.READING.within * this.#resting.size);
  }
}
