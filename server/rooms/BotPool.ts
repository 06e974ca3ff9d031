import { availableParallelism } from 'node:os';
import { Worker } from 'node:worker_threads';
import type { WorkerReply } from './bot.worker';
import type { BotAnswer, BotQuestion } from './botAnswer';
import { Turns } from './Turns';

/** Thinks for the seats that nobody plays. Rejects when the question is called off or the bot fails. */
export interface Bots {
  think(question: BotQuestion, signal: AbortSignal): Promise<BotAnswer>;
}

const WORKER = new URL('./bot.worker.ts', import.meta.url).href;

/** A thread reads TypeScript only once it has been told how. */
const START = `
  const { workerData } = require('node:worker_threads');
  import('tsx/esm/api').then(({ register }) => {
    register();
    return import(workerData);
  });`;

interface Task {
  readonly question: BotQuestion;
  readonly signal: AbortSignal;
  readonly resolve: (answer: BotAnswer) => void;
  readonly reject: (reason: unknown) => void;
}

/** Room for what a thread soon forgets, in MB. With Node's own 48 it takes a third more memory and is no faster. */
const LIMITS = { maxYoungGenerationSizeMb: 8 };

/** Bots in threads of their own: a long search holds up no table. */
export class BotPool implements Bots {
  readonly #waiting = new Turns<Task>();
  readonly #idle: Worker[] = [];
  readonly #busy = new Map<Worker, Task>();
  #isClosed = false;

  /** One core stays with the tables. */
  constructor(private readonly size = Math.max(1, availableParallelism() - 1)) {}

  think(question: BotQuestion, signal: AbortSignal): Promise<BotAnswer> {
    return new Promise((resolve, reject) => {
      this.#waiting.add(question.network ?? '', { question, signal, resolve, reject });
      signal.addEventListener('abort', () => reject(signal.reason), { once: true });
      this.#next();
    });
  }

  async close(): Promise<void> {
    this.#isClosed = true;
    await Promise.all([...this.#idle, ...this.#busy.keys()].map((worker) => worker.terminate()));
  }

  #next(): void {
    while (!this.#waiting.isEmpty && !this.#isClosed) {
      const worker = this.#idle.pop() ?? this.#start();
      if (!worker) return;
      const task = this.#waiting.take()!;
      if (task.signal.aborted) {
        this.#idle.push(worker);
        continue;
      }
      this.#busy.set(worker, task);
      worker.ref();
      worker.postMessage(task.question);
    }
  }

  #start(): Worker | undefined {
    if (this.#idle.length + this.#busy.size >= this.size) return undefined;
    const worker = new Worker(START, { eval: true, workerData: WORKER, resourceLimits: LIMITS });
    worker.on('message', ({ answer, error }: WorkerReply) => {
      const task = this.#busy.get(worker);
      this.#busy.delete(worker);
      this.#idle.push(worker);
      // The process may end while its bots have nothing to do.
      worker.unref();
      if (answer) task?.resolve(answer);
      else task?.reject(new Error(error));
      this.#next();
    });
    worker.on('error', (error) => {
      this.#busy.get(worker)?.reject(error);
      this.#busy.delete(worker);
      const place = this.#idle.indexOf(worker);
      if (place >= 0) this.#idle.splice(place, 1);
      this.#next();
    });
    return worker;
  }
}
