import { when } from 'mobx';
import { delay, untilAborted } from '../../../core/utils/PromiseUtils';

/** A movement of a seat's cards. Its waits reject when it has been ended. */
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

/** The movements of one seat that are under way. */
export class SeatSteps {
  readonly #running = new Set<SeatStep>();

  /** Completes with the step, also when that is ended before its time. */
  async run(play: (step: SeatStep) => Promise<void>): Promise<void> {
    const step = new SeatStep();
    this.#running.add(step);
    try {
      await play(step);
    } catch (error) {
      if (!step.isEnded) throw error;
    } finally {
      this.#running.delete(step);
    }
  }

  end(except?: SeatStep): void {
    for (const step of this.#running) {
      if (step !== except) step.end();
    }
  }
}
