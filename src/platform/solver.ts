import { type SolveOptions, SolverPool, type SolverUnit } from '../solver/SolverPool';
import type { WorkerAnswer } from '../solver/worker';

let solver: Promise<typeof import('../solver/Solver')> | undefined;

/** Once, unless it fails: under Node each `import` asks another thread, which takes longer than most answers. */
function fetchSolver() {
  solver ??= import('../solver/Solver').catch((error) => {
    solver = undefined;
    throw error;
  });
  return solver;
}

/** Solves on this thread, each position in an event of its own, so that timers and input get their turn. */
class LocalUnit implements SolverUnit {
  async solve(text: string): Promise<string> {
    const { solveText } = await fetchSolver();
    await nextEvent();
    return solveText(text);
  }

  stop(): void {}
}

/** Taken once: a test that replaces the timers does not hold the solver up. */
const { setImmediate } = globalThis;

const nextEvent = () =>
  new Promise<void>((resolve) => {
    if (setImmediate) setImmediate(resolve);
    else setTimeout(resolve);
  });

/** How long a worker that has nothing to do is kept, in ms: each takes some 6 MB. */
const IDLE_TIME = 180_000;

/** Solves in a worker, or on this thread where workers cannot be started. */
class WorkerUnit implements SolverUnit {
  readonly #local = new LocalUnit();
  #worker?: Worker;
  #idle?: ReturnType<typeof setTimeout>;
  #isBroken = false;
  #reject = (_: Error) => {};

  async solve(text: string): Promise<string> {
    clearTimeout(this.#idle);
    const answer = this.#isBroken ? undefined : await this.#ask(text);
    this.#idle = setTimeout(() => this.stop(), IDLE_TIME);
    if (!answer) {
      this.#isBroken = true;
      return this.#local.solve(text);
    }
    if ('error' in answer) throw new Error(answer.error);
    return answer.reply;
  }

  /** None when the worker does not run. */
  #ask(text: string): Promise<WorkerAnswer | undefined> {
    return new Promise((resolve, reject) => {
      this.#reject = reject;
      try {
        this.#worker ??= new Worker(new URL('../solver/worker.ts', import.meta.url), { type: 'module' });
      } catch {
        resolve(undefined);
        return;
      }
      this.#worker.onmessage = ({ data }: MessageEvent<WorkerAnswer>) => resolve(data);
      this.#worker.onerror = () => resolve(undefined);
      this.#worker.postMessage(text);
    });
  }

  stop(): void {
    this.#worker?.terminate();
    this.#worker = undefined;
    this.#reject(new Error('Stopped'));
  }
}

/** One core stays with the table. More than six would heat a phone for little. */
const spareCores = () => Math.min(Math.max(navigator.hardwareConcurrency - 1, 1), 6);

const pool =
  typeof Worker === 'function'
    ? new SolverPool(() => new WorkerUnit(), spareCores())
    : new SolverPool(() => new LocalUnit(), 1);

/** Solves a position; text in, text out. Rejects when the text is malformed or the question called off. */
export const solvePosition = (text: string, options?: SolveOptions): Promise<string> =>
  pool.solve(text, options);
