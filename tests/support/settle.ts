import { delay } from '../../src/core/utils/PromiseUtils';

/**
 * Lets the bindings run, and what they begin, and so on. It counts turns of the event loop: on a busy machine a fixed
 * time may be over before any of them has had its turn.
 */
export async function settle(): Promise<void> {
  for (let turn = 0; turn < 30; turn++) await delay(1);
}
