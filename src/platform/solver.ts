import { type SolveOptions, SolverPool, type SolverUnit } from '../solver/SolverPool';
import type { WorkerAnswer } from '../solver/worker';

let solver: Promise<typeof import('../solver/Solver')> | undefined;

/**
 * Loads the solver when it is first needed. If that fails, the next call tries again. The result is kept,
 * because in Node, each `import` takes longer than solving most positions.
 */
function fetchSolver() {
  solver ??= import('../solver/Solver').catch((error) => {
    solver = undefined;
    throw error;
  });
  return solver;
}

/**
 * Solves positions in this thread. Each is solved in an event of its own, so that timers and input don't have
 * to wait for all of them.
 */
class LocalUnit implements SolverUnit {
  async solve(text: string): Promise<string> {
    const { solveText } = await fetchSolver();
    await nextEvent();
    return solveText(text);
  }

  stop(): void {}
}

/** `setImmediate` is saved at the start, so that the solver still works in tests that replace the timers. */
const { setImmediate } = globalThis;

const nextEvent = () =>
  new Promise<void>((resolve) => {
    if (setImmediate) setImmediate(resolve);
    else setTimeout(resolve);
  });

/** How long an idle worker is kept, in ms. Each takes about 6 MB of memory. */
const IDLE_TIME = 180_000;

/** Solves positions in a worker, or in this thread if workers can't be started. */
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

  /** Sends a position to the worker. Resolves with `undefined` if the worker doesn't run. */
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

/**
 * Number of workers. One core is left for the app itself. More than six would heat a phone for little gain.
 */
const spareCores = () => Math.min(Math.max(navigator.hardwareConcurrency - 1, 1), 6);

const pool =
  typeof Worker === 'function'
    ? new SolverPool(() => new WorkerUnit(), spareCores())
    : new SolverPool(() => new LocalUnit(), 1);

/** Solves a position, which is given as text. Rejects if the text is malformed or the task is aborted. */
export const solvePosition = (text: string, options?: SolveOptions): Promise<string> =>
  pool.solve(text, options);
