/*
 * Runs the countdown and the repeated callback on fake time, so that seconds pass at once and the
 * count of live timers shows whether an interval was left running.
 */
import { autorun } from 'mobx';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { observableCountdown, repeat } from './TimerUtils';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test('a countdown ticks while it is observed, and stops at 0', () => {
  const left = observableCountdown(3);
  expect(vi.getTimerCount()).toBe(0);
  const seen: number[] = [];
  autorun(() => seen.push(Math.round(left.get())));
  vi.advanceTimersByTime(5000);
  expect(seen).toEqual([3, 2, 1, 0]);
  // At 0 the countdown no longer reads its clock, so the unobserved clock clears its interval.
  expect(vi.getTimerCount()).toBe(0);
});

test('a repeated callback stops by itself or when told', () => {
  const thrice = vi.fn();
  const stopped = vi.fn();
  repeat(thrice, 10, 2, true);
  const stop = repeat(stopped, 10);
  vi.advanceTimersByTime(15);
  stop();
  vi.advanceTimersByTime(100);
  expect([thrice.mock.calls.length, stopped.mock.calls.length]).toEqual([3, 1]);
});
