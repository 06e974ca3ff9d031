import { monotonicNow } from '../../../platform/clock';
import { logEvent } from '../../../platform/eventLog';
import { solvePosition } from '../../../platform/solver';
import { Card } from '../../model/Card';
import { type BSRawResult, readRawResult } from './BSRawResult';
import type { BSRequest } from './BSRequest';
import { BSResult } from './BSResult';

export interface SolveOptions {
  /** The decision was abandoned: its promises reject with the signal's reason and the solver is free again. */
  readonly signal?: AbortSignal;
  /** Nobody at the table waits for it: the position gives way to those that are. */
  readonly background?: boolean;
}

/** How long a position may take, in seconds. */
const TIME_LIMIT = 10;
/** The cache is emptied when the next reply finds more results in it. */
const CACHE_LIMIT = 1000;

const cache = new Map<string, BSResult>();

/** Positions on their way: within one decision each is solved once. */
const pending = new Map<string, { readonly answer: Promise<BSResult>; readonly signal?: AbortSignal }>();

/** Positions solved since the start; those answered from the cache do not count. */
export let total = 0;

/**
 * Solves a position. Rejects only when it is called off; where the solver fails, the answer is
 * `fallbackResult`.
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

/** The first legal card, marked as unsolved. */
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
    // Time spent in the queue is not the solver's.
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

/** Keeps the result; none when the reply belongs to another position. */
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
