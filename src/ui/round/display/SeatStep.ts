import { when } from 'mobx';
import { delay, untilAborted } from '../../../core/utils/PromiseUtils';

/** A movement of a seat's cards. Once it has been ended, its waits reject. */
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

  /** In ms. */
  pause(time: number): Promise<void> {
    return untilAborted(delay(time), this.#controller.signal);
  }
}
