import { random } from '../../platform/random';
import { AppError } from './AppError';

/** Waits for `min` ms or, if `max` is given, for a random time between the two. */
export function delay(min: number, max = 0): Promise<void> {
  const time = max === 0 ? min : Math.floor(random() * (max - min) + min);
  return new Promise((resolve) => setTimeout(resolve, time));
}

/** How long to wait for a server before it counts as unreachable, in ms. */
const DEFAULT_TIMEOUT = 10_000;

/** Settles like the promise, but rejects with `error` if that takes longer than `ms`. */
export function withTimeout<T>(
  promise: Promise<T>,
  ms = DEFAULT_TIMEOUT,
  error: unknown = new AppError(408, 'Timeout'),
): Promise<T> {
  return new Promise((resolve, reject) => {
    const timer = setTimeout(() => reject(error), ms);
    promise.then(resolve, reject).finally(() => clearTimeout(timer));
  });
}

/** Settles like the promise, but rejects with the signal's reason if the signal is aborted first. */
export function untilAborted<T>(promise: Promise<T>, signal: AbortSignal): Promise<T> {
  return new Promise((resolve, reject) => {
    const abort = () => reject(signal.reason);
    if (signal.aborted) abort();
    signal.addEventListener('abort', abort);
    promise.then(resolve, reject).finally(() => signal.removeEventListener('abort', abort));
  });
}

/**
 * Runs `work` for at most `ms`. After that its signal is aborted and the result is `undefined`. If the
 * caller's `signal` is aborted, the promise rejects.
 */
export async function withinTime<T>(
  work: (signal: AbortSignal) => Promise<T>,
  ms: number,
  signal?: AbortSignal,
): Promise<T | undefined> {
  signal?.throwIfAborted();
  const controller = new AbortController();
  const callOff = () => controller.abort(signal?.reason);
  signal?.addEventListener('abort', callOff);
  const timer = setTimeout(callOff, ms);
  try {
    return await untilAborted(work(controller.signal), controller.signal);
  } catch (error) {
    if (!controller.signal.aborted || signal?.aborted) throw error;
    return undefined;
  } finally {
    clearTimeout(timer);
    signal?.removeEventListener('abort', callOff);
  }
}
