import { random } from '../../platform/random';
import { AppError } from './AppError';

/** Completes after `min` ms, or after a random time from `min` up to `max` ms. */
export function delay(min: number, max = 0): Promise<void> {
  const time = max === 0 ? min : Math.floor(random() * (max - min) + min);
  return new Promise((resolve) => setTimeout(resolve, time));
}

/** A server that has not answered after so many ms is taken for one that is out of reach. */
const DEFAULT_TIMEOUT = 10_000;

/** The promise's own outcome, or the error when it takes longer than `ms`. */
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

/** The promise's own outcome, or the signal's reason when that calls the wait off first. */
export function untilAborted<T>(promise: Promise<T>, signal: AbortSignal): Promise<T> {
  return new Promise((resolve, reject) => {
    const abort = () => reject(signal.reason);
    if (signal.aborted) abort();
    signal.addEventListener('abort', abort);
    promise.then(resolve, reject).finally(() => signal.removeEventListener('abort', abort));
  });
}

/** Gives the work `ms` at the longest: then it is called off and brings none. Rejects when `signal` ends it. */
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
