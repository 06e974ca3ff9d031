import { when } from 'mobx';
import { delay, untilAborted } from '../../../core/utils/PromiseUtils';

/**
 * An animation of one side's cards that can be ended early. After that, the methods of this class reject, so
 * that the animation doesn't go on.
 */
export class SeatStep {
  readonly #controller = new AbortController();

  get isEnded(): boolean {
    return this.#controller.signal.aborted;
  }

  end(): void {
    this.#controller.abort();
  }

  async until(condition: () => boolean): Promise<void> {
    const { signal } = this.#controller;
    signal.throwIfAborted();
    if (!condition()) await when(condition, { signal });
  }

  /** Waits for this many ms. */
  pause(time: number): Promise<void> {
    return untilAborted(delay(time), this.#controller.signal);
  }
}
