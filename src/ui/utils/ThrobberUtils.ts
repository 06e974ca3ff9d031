import { defer, noop } from '../../core/utils/CallbackUtils';
import { withTimeout } from '../../core/utils/PromiseUtils';

/** Number of frames before the busy layer appears or disappears. Short operations don't show it at all. */
const DELAY_FRAMES = 10;

interface Throbber {
  readonly show: () => void;
  readonly hide: () => void;
}

let throbber: Throbber = { show: noop, hide: noop };

export function setThrobber(next: Throbber): void {
  throbber = next;
}

/** Shows the busy layer at once. It blocks the screen and shows that something is in progress. */
export const throbberShow = (): void => throbber.show();

export const throbberHide = (): void => throbber.hide();

let numThrobbers = 0;
let isShowing = false;

/**
 * Waits for an operation and shows the busy layer in the meantime. Rejects with 408 if the operation takes
 * longer than `timeout` ms. Without `timeout`, the default of `withTimeout` applies.
 */
export async function wrapThrobber<T>(operation: Promise<T>, timeout?: number): Promise<T> {
  count(1);
  try {
    return await withTimeout(operation, timeout);
  } finally {
    count(-1);
  }
}

function count(change: number): void {
  numThrobbers += change;
  defer(onChange, DELAY_FRAMES);
}

function onChange(): void {
  const isBusy = numThrobbers > 0;
  if (isBusy === isShowing) return;
  isShowing = isBusy;
  if (isBusy) throbberShow();
  else throbberHide();
}
