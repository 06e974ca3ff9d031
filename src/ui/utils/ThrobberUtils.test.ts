/*
 * Checks with fake timers when wrapThrobber shows and hides the busy layer. A substitute layer
 * notes its calls in `seen`.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { delay } from '../../core/utils/PromiseUtils';
import { setThrobber, wrapThrobber } from './ThrobberUtils';

const seen: string[] = [];

beforeEach(() => {
  vi.useFakeTimers();
  seen.length = 0;
  setThrobber({ show: () => seen.push('show'), hide: () => seen.push('hide') });
});

test('the busy layer is shown as long as any operation is running', async () => {
  void wrapThrobber(delay(2000));
  void wrapThrobber(delay(3000));
  await vi.advanceTimersByTimeAsync(2500);
  expect(seen).toEqual(['show']);
  await vi.advanceTimersByTimeAsync(2500);
  expect(seen).toEqual(['show', 'hide']);
});

test('an immediate failure shows no busy layer, and an endless operation times out', async () => {
  // The count rises and falls again before the delayed onChange looks at it, so the layer is never
  // shown.
  await expect(wrapThrobber(Promise.reject(new Error('no')))).rejects.toThrow('no');
  await vi.advanceTimersByTimeAsync(1000);
  expect(seen).toEqual([]);
  // The expectation is attached before the time advances, so that the rejection already has a
  // handler when it comes.
  const endless = expect(wrapThrobber(new Promise(() => {}), 4000)).rejects.toMatchObject({ code: 408 });
  await vi.advanceTimersByTimeAsync(4000);
  await endless;
});
