import { when } from 'mobx';
import { delay, untilAborted } from '../../../core/utils/PromiseUtils';

/**
 * An animation of one side's cards that can be ended early. After `end`, the promises of `until` and `pause`
 * reject, so that the rest of the animation is left out.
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

  /** Waits for `time` ms. Rejects if the animation is ended. */
  pause(time: number): Promise<void> {
    return untilAborted(delay(time), this.#controller.signal);
  }
}
