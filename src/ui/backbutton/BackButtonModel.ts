import { action, computed, observableRef } from 'mobx';
import type { BackHandler } from './BackHandler';

interface Registered {
  readonly handler: BackHandler;
  readonly countOpen: () => number;
}

/** Who takes a press of the Back button, in the order in which they are asked. */
export class BackButtonModel {
  @observableRef accessor #registered: readonly Registered[] = [];

  /** How many presses the handlers have a use for. */
  @computed get numOpen(): number {
    return this.#registered.reduce((sum, { countOpen }) => sum + countOpen(), 0);
  }

  /** A new handler is asked before all others, one registered as last after all others. */
  @action onBackButton(handler: BackHandler, last = false, countOpen = () => 0): void {
    const added = { handler, countOpen };
    this.#registered = last ? [...this.#registered, added] : [added, ...this.#registered];
  }

  /** Answers whether one has taken the press. */
  applyCallbacks(): boolean {
    return this.#registered.some(({ handler }) => handler());
  }
}
