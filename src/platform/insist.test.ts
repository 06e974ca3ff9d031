import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { insist } from './insist';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const NEVER = Number.POSITIVE_INFINITY;

/** Each question is answered after so many ms, or never; the answer tells which one it was. */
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
  ['good', [50], 50, 1],
  ['dead, as the next one is not', [NEVER, 50], 3050, 2],
  ['slow', [4000, 4000], 4000, 1],
])('a connection that is %s', async (_, times, duration, question) => {
  const { answer, signals } = startAsking(times);
  await vi.advanceTimersByTimeAsync(duration);
  expect(await answer).toBe(question);
  expect(signals.every(({ aborted }) => aborted)).toBe(true);
  expect(vi.getTimerCount()).toBeLessThan(2);
});

test('of many questions without an answer a few stay open, and none when they are called off', async () => {
  const { answer, signals, controller } = startAsking([]);
  const failure = answer.catch((error) => error);
  await vi.advanceTimersByTimeAsync(30_000);
  expect(signals).toHaveLength(11);
  expect(signals.map(({ aborted }) => aborted)).toEqual([...Array(9).fill(true), ...Array(2).fill(false)]);
  controller.abort('gone');
  expect(await failure).toBe('gone');
  expect([signals.at(-1)!.aborted, vi.getTimerCount()]).toEqual([true, 0]);
});
