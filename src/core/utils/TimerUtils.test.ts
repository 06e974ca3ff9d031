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
  expect(vi.getTimerCount()).toBe(0);
});

test('a repeated callback stops when told', () => {
  const callback = vi.fn();
  const stop = repeat(callback, 10);
  vi.advanceTimersByTime(15);
  stop();
  vi.advanceTimersByTime(100);
  expect(callback).toHaveBeenCalledOnce();
});
