import { defer, noop } from '../../core/utils/CallbackUtils';
import { withTimeout } from '../../core/utils/PromiseUtils';

/** What is over within so many frames shows no busy layer. */
const DELAY_FRAMES = 10;

interface Throbber {
  readonly show: () => void;
  readonly hide: () => void;
}

let throbber: Throbber = { show: noop, hide: noop };

export function setThrobber(next: Throbber): void {
  throbber = next;
}

/** Blocks the screen with the busy layer at once. */
export const throbberShow = (): void => throbber.show();

export const throbberHide = (): void => throbber.hide();

let numThrobbers = 0;
let isShowing = false;

/**
 * Shows the busy layer while the operation keeps the user waiting. Past `timeout` ms, or the time that any server has to
 * answer, it fails with 408.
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
