import { monotonicNow } from '../../../platform/clock';
import { logEvent } from '../../../platform/eventLog';
import { solvePosition } from '../../../platform/solver';
import { Card } from '../../model/Card';
import { type BSRawResult, readRawResult } from './BSRawResult';
import type { BSRequest } from './BSRequest';
import { BSResult } from './BSResult';

export interface SolveOptions {
  /** Aborts the request, whose promise then rejects with the signal's reason. */
  readonly signal?: AbortSignal;
  /** Whether all other positions are solved first, because nobody at the table is waiting for this one. */
  readonly background?: boolean;
}

/** Maximum time for solving a position, in seconds. */
const TIME_LIMIT = 10;
/** Number of results after which the cache is cleared. */
const CACHE_LIMIT = 1000;

const cache = new Map<string, BSResult>();

/** Positions that are being solved, so that a decision doesn't ask for the same one twice. */
const pending = new Map<string, { readonly answer: Promise<BSResult>; readonly signal?: AbortSignal }>();

/** Number of positions solved since the start, not counting answers from the cache. */
export let total = 0;

/**
 * Solves a position. Rejects only if the request is aborted. If the solver fails or takes too long, the
 * answer is marked as unsolved.
 */
export async function calc(request: BSRequest, options: SolveOptions = {}): Promise<BSResult> {
  options.signal?.throwIfAborted();
  const key = request.bsArgument;
  const known = cache.get(key);
  if (known) return known;

  const other = pending.get(key);
  if (other && other.signal === options.signal) return other.answer;
  const answer = ask(key, request, options).finally(() => pending.delete(key));
  pending.set(key, { answer, signal: options.signal });
  return answer;
}

/** Returns the first legal card, marked as unsolved. */
function fallbackResult({ state }: BSRequest): BSResult {
  return { card: state.availableMoves[0] ?? Card.NONE, contract: 0, current_take: 0, isUnsolved: true };
}

function ask(key: string, request: BSRequest, options: SolveOptions): Promise<BSResult> {
  return new Promise((resolve, reject) => {
    let start = monotonicNow();
    let timer: ReturnType<typeof setTimeout> | undefined;
    const fail = (time: number) => {
      logEvent('bs_error', { time, param: key });
      resolve(fallbackResult(request));
    };
    // The time limit begins when the solver starts on the position, not while it is waiting in the queue.
    const onStart = () => {
      start = monotonicNow();
      timer = setTimeout(() => fail(TIME_LIMIT), TIME_LIMIT * 1000);
    };
    const elapsed = () => (monotonicNow() - start) / 1000;

    solvePosition(key, { ...options, onStart })
      .then((reply) => {
        const raw = readRawResult(reply);
        logTime(elapsed(), key);
        resolve(accept(key, raw) ?? fallbackResult(request));
      })
      .catch((reason) => {
        if (options.signal?.aborted) reject(reason);
        else if (elapsed() < TIME_LIMIT) fail(elapsed());
      })
      .finally(() => clearTimeout(timer));
  });
}

function logTime(time: number, param: string): void {
  if (time > 3) logEvent('bs_warning', { time, param });
  else if (time > 1) logEvent('bs_slow', { time, param });
}

/** Caches and returns the result. Returns `undefined` if the reply belongs to another position. */
function accept(key: string, raw: BSRawResult): BSResult | undefined {
  if (raw.arg !== key) {
    logEvent('bs_arg_mismatch', { param: key });
    return undefined;
  }
  const result = BSResult.fromRaw(raw);
  if (cache.size > CACHE_LIMIT) cache.clear();
  cache.set(key, result);
  total++;
  return result;
}
