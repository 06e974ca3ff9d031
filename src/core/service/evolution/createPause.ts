import { afterStep } from '../../../platform/afterStep';
import { monotonicNow } from '../../../platform/clock';

/** How long to work before other events get a turn, in ms. */
const SLICE = 5;

/**
 * Returns a function to await in every step of some long work. Now and then it lets other events run. It
 * rejects if the signal has aborted the work.
 */
export function createPause(signal?: AbortSignal): () => Promise<void> {
  let start = monotonicNow();
  return async () => {
    if (monotonicNow() - start < SLICE) return;
    await new Promise<void>(afterStep);
    signal?.throwIfAborted();
    start = monotonicNow();
  };
}
