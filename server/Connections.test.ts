import { PassThrough } from 'node:stream';
import { afterAll, expect, test, vi } from 'vitest';
import { Connections } from './Connections';
import * as limits from './limits';

afterAll(() => void vi.useRealTimers());

test('where all neighbours have one connection, nobody loses his table to the lobby, but a dead one to a new one', () => {
  vi.useFakeTimers();
  const connections = new Connections();
  const add = (user: number, socket = new PassThrough()) => connections.add(socket, '192.0.2.1', user);
  const table = new PassThrough();
  expect(add(0, table)).toBe(true);
  for (let user = 1; user < limits.CONNECTIONS; user++) add(user);
  vi.advanceTimersByTime(60_000);
  table.emit('data', '');
  vi.advanceTimersByTime(1000);
  expect([add(0), table.destroyed]).toEqual([false, false]);
  vi.advanceTimersByTime(5000);
  expect([add(0), table.destroyed]).toEqual([true, true]);
});
