import { action, computed, observableRef } from 'mobx';
import type { BackHandler } from './BackHandler';

interface Registered {
  readonly handler: BackHandler;
  readonly countOpen: () => number;
}

/** The handlers for the Back button, in the order in which they are called. */
export class BackButtonModel {
  @observableRef accessor #registered: readonly Registered[] = [];

  /** Number of times that Back can be pressed until nothing is left for the handlers to close. */
  @computed get numOpen(): number {
    return this.#registered.reduce((sum, { countOpen }) => sum + countOpen(), 0);
  }

  /**
   * Adds a function that handles presses of the Back button. It is called before all others or, if `last` is
   * set, after them. `countOpen` returns how many things the handler could close now.
   */
  @action onBackButton(handler: BackHandler, last = false, countOpen = () => 0): void {
    const added = { handler, countOpen };
    this.#registered = last ? [...this.#registered, added] : [added, ...this.#registered];
  }

  /** Calls the handlers until one of them has handled the press. Returns whether one has. */
  applyCallbacks(): boolean {
    return this.#registered.some(({ handler }) => handler());
  }
}
