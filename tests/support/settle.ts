import { delay } from '../../src/core/utils/PromiseUtils';

/**
 * Waits until all reactions to a change have happened, even those that follow from other reactions. This
 * waits for many short steps, because one fixed time may be too short on a busy machine.
 */
export async function settle(): Promise<void> {
  for (let turn = 0; turn < 30; turn++) await delay(1);
}
