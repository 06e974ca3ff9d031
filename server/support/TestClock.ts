import type { Clock } from '../rooms/Clock';

interface Task {
  readonly at: number;
  readonly run: () => void;
}

/** A clock that runs only when a test winds it on. */
export class TestClock implements Clock {
  #now = 1_700_000_000_000;
  readonly #tasks = new Set<Task>();

  now = (): number => this.#now;

  after = (ms: number, run: () => void): (() => void) => {
    const task = { at: this.#now + ms, run };
    this.#tasks.add(task);
    return () => void this.#tasks.delete(task);
  };

  /** All that is due by then happens once, however often it would repeat itself. */
  wind(ms: number): void {
    this.#now += ms;
    for (const task of [...this.#tasks].sort((a, b) => a.at - b.at)) {
      if (task.at <= this.#now && this.#tasks.delete(task)) task.run();
    }
  }
}
