import { delay } from '../../src/core/utils/PromiseUtils';

/**
 * Waits until observers have reacted to a change, and others to them. It waits for a number of steps instead
 * of a fixed time, which may be too short on a busy machine.
 */
export async function settle(): Promise<void> {
  for (let turn = 0; turn < 30; turn++) await delay(1);
}
