import type { Clock } from '../rooms/Clock';

interface Task {
  readonly at: number;
  readonly run: () => void;
}

/** A clock that stands still until a test calls `wind`. */
export class TestClock implements Clock {
  #now = 1_700_000_000_000;
  readonly #tasks = new Set<Task>();

  now = (): number => this.#now;

  after = (ms: number, run: () => void): (() => void) => {
    const task = { at: this.#now + ms, run };
    this.#tasks.add(task);
    return () => void this.#tasks.delete(task);
  };

  /**
   * Moves the clock forward and runs the tasks that are due. Tasks that these add have to wait for the next
   * call, even if they are due as well.
   */
  wind(ms: number): void {
    this.#now += ms;
    for (const task of [...this.#tasks].sort((a, b) => a.at - b.at)) {
      if (task.at <= this.#now && this.#tasks.delete(task)) task.run();
    }
  }
}
