import type { BackHandler } from './BackHandler';

/** Who takes a press of the Back button, in the order in which they are asked. */
export class BackButtonModel {
  #callbacks: readonly BackHandler[] = [];

  /** A new handler is asked before all others, one registered as last after all others. */
  onBackButton(handler: BackHandler, last = false): void {
    this.#callbacks = last ? [...this.#callbacks, handler] : [handler, ...this.#callbacks];
  }

  /** Answers whether one has taken the press. */
  applyCallbacks(): boolean {
    return this.#callbacks.some((handler) => handler());
  }
}
