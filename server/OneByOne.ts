import { setImmediate } from 'node:timers/promises';

/** For what hundreds may cause at once, and all tables would have to wait for: others have their turn between any two of them. */
export class OneByOne {
  #last = Promise.resolve();

  /** Done when it is the caller's turn. */
  wait(): Promise<void> {
    this.#last = this.#last.then(() => setImmediate());
    return this.#last;
  }
}
