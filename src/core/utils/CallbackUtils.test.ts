import { afterEach, beforeEach, expect, test, vi } from 'vitest';

beforeEach(() => {
  vi.resetModules();
  vi.useFakeTimers({ now: 0 });
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

test('a press of any debounced button blocks the others for their own interval', async () => {
  const { debounce } = await import('./CallbackUtils');
  const pressed: string[] = [];
  const first = debounce(() => pressed.push('first'));
  const slow = debounce(() => pressed.push('slow'), 1000);
  first();
  vi.advanceTimersByTime(399);
  first();
  vi.advanceTimersByTime(1);
  slow();
  first();
  vi.setSystemTime(-1e9);
  vi.advanceTimersByTime(1000);
  slow();
  expect(pressed).toEqual(['first', 'first', 'slow']);
});

test('buttons still work after a debounced callback has thrown an error', async () => {
  const { debounce } = await import('./CallbackUtils');
  expect(
    debounce(() => {
      throw new Error('no');
    }),
  ).toThrow('no');
  const press = vi.fn();
  debounce(press)();
  expect(press).not.toHaveBeenCalled();
  vi.advanceTimersByTime(400);
  debounce(press)();
  expect(press).toHaveBeenCalledOnce();
});

test('a deferred callback also runs in a tab that draws no frames', async () => {
  vi.stubGlobal('requestAnimationFrame', () => 1);
  vi.stubGlobal('cancelAnimationFrame', () => {});
  const { defer } = await import('./CallbackUtils');
  const task = vi.fn();
  defer(task, 2);
  vi.advanceTimersByTime(1000);
  expect(task).toHaveBeenCalledOnce();
});
