import { afterStep } from '../../../platform/afterStep';
import { monotonicNow } from '../../../platform/clock';

/** Work goes on for so long, in ms, before other events get their turn. */
const SLICE = 5;

/** For the midst of long work: lets other events run when it is time. Rejects once the signal calls the work off. */
export function createPause(signal?: AbortSignal): () => Promise<void> {
  let start = monotonicNow();
  return async () => {
    if (monotonicNow() - start < SLICE) return;
    await new Promise<void>(afterStep);
    signal?.throwIfAborted();
    start = monotonicNow();
  };
}
