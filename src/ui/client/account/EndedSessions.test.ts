import { observable, runInAction } from 'mobx';
import { expect, test, vi } from 'vitest';
import { settle } from '../../../../tests/support/settle';
import { AppError } from '../../../core/utils/AppError';
import { EndedSessions } from './EndedSessions';

test('sessions ended offline are ended on the server once it can be reached, even after a restart', async () => {
  const network = observable({ isConnected: false });
  let stored: string | null = null;
  const storageEndedApi = {
    get: async () => stored ?? Promise.reject(new AppError(404, 'Nothing is stored')),
    set: async (text: string | null) => {
      stored = text;
    },
  };
  const logout = vi.fn(async (_: { token: string }) => undefined);
  const open = () => new EndedSessions(Object.assign(network, { storageEndedApi, logout }));
  const sessions = open();
  await sessions.add('a');
  await sessions.add('b');
  await settle();
  expect([stored, logout.mock.calls]).toEqual(['a b', []]);

  vi.useFakeTimers();
  open();
  logout.mockRejectedValueOnce(new AppError(503, 'Service Unavailable'));
  runInAction(() => (network.isConnected = true));
  await vi.advanceTimersByTimeAsync(60_000);
  vi.useRealTimers();
  expect(new Set(logout.mock.calls.map(([{ token }]) => token))).toEqual(new Set(['a', 'b']));
  expect(stored).toBeNull();
});
