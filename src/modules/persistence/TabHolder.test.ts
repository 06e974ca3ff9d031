import { afterEach, expect, test, vi } from 'vitest';
import { TabHolder } from './TabHolder';

/** Replaces `navigator.locks` in these tests. Supports only a single lock. */
class Locks {
  #takeAway?: (reason: Error) => void;

  async request(_name: string, { steal }: LockOptions, hold: (lock: object | null) => unknown) {
    if (this.#takeAway && !steal) return hold(null);
    this.#takeAway?.(new DOMException('Stolen', 'AbortError'));
    hold({});
    return new Promise((_, reject) => {
      this.#takeAway = reject;
    });
  }
}

afterEach(() => vi.unstubAllGlobals());

test('one tab holds the game until another takes it over', async () => {
  vi.stubGlobal('navigator', { locks: new Locks() });
  const reload = vi.fn();
  vi.stubGlobal('location', { reload });

  const first = new TabHolder();
  const second = new TabHolder();
  await Promise.all([first.claimed, second.claimed]);
  expect([first.isElsewhere, second.isElsewhere]).toEqual([false, true]);

  await second.takeOver();
  expect(first.isElsewhere).toBe(true);
  // The second tab still has outdated data in memory, so it must not write before it has been reloaded.
  expect(second.isElsewhere).toBe(true);
  expect(reload).toHaveBeenCalledOnce();
});

test('without support for locks, every tab may write', async () => {
  vi.stubGlobal('navigator', {});
  const holder = new TabHolder();
  await holder.claimed;
  expect(holder.isElsewhere).toBe(false);
});
