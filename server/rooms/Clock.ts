import { wallNow } from '../../src/platform/clock';

/** What the tables know of time. A test may hold it in its hands. */
export interface Clock {
  /** Milliseconds since 1970. */
  now(): number;
  /** The answer calls the task off. */
  after(ms: number, task: () => void): () => void;
}

export const systemClock: Clock = {
  now: wallNow,
  after(ms, task) {
    // A table waits twelve hours for its people, and is kept: the process need not live for it.
    let turn: NodeJS.Immediate | undefined;
    const timer = setTimeout(() => {
      // Where more is due than gets done, nothing that people send would ever be read.
      turn = setImmediate(task);
    }, ms).unref();
    return () => {
      clearTimeout(timer);
      clearImmediate(turn);
    };
  },
};
