import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { insist } from './insist';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const NEVER = Number.POSITIVE_INFINITY;

/**
 * Calls `insist` for a request. Attempt number n is answered with n after `times[n - 1]` ms. Attempts without
 * a time, or with `NEVER`, get no answer.
 */
function startAsking(times: readonly number[]) {
  const signals: AbortSignal[] = [];
  const controller = new AbortController();
  const answer = insist((signal) => {
    const question = signals.push(signal);
    const time = times[question - 1] ?? NEVER;
    return new Promise<number>((resolve) => time < NEVER && setTimeout(() => resolve(question), time));
  }, controller.signal);
  return { answer, signals, controller };
}

test.each([
  ['a good connection', [50], 50, 1],
  ['a dead connection, then a good one', [NEVER, 50], 3050, 2],
  ['a slow connection', [4000, 4000], 4000, 1],
])('the first answer counts over %s', async (_, times, duration, question) => {
  const { answer, signals } = startAsking(times);
  await vi.advanceTimersByTimeAsync(duration);
  expect(await answer).toBe(question);
  expect(signals.every(({ aborted }) => aborted)).toBe(true);
  expect(vi.getTimerCount()).toBeLessThan(2);
});

test('only the latest two attempts stay open, and none after the caller has aborted', async () => {
  const { answer, signals, controller } = startAsking([]);
  const failure = answer.catch((error) => error);
  await vi.advanceTimersByTimeAsync(30_000);
  expect(signals).toHaveLength(11);
  expect(signals.map(({ aborted }) => aborted)).toEqual([...Array(9).fill(true), ...Array(2).fill(false)]);
  controller.abort('gone');
  expect(await failure).toBe('gone');
  expect([signals.at(-1)!.aborted, vi.getTimerCount()]).toEqual([true, 0]);
});
