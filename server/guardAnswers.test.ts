import type { Socket } from 'node:net';
import { expect, test } from 'vitest';
import { endIdle } from './guardAnswers';
import * as limits from './limits';

test('who takes none of his answers has them end, and not the larger one of a slow line', () => {
  const ended: string[] = [];
  const open = (remoteAddress: string, writableLength: number) =>
    ({ remoteAddress, writableLength, destroy: () => ended.push(remoteAddress) }) as unknown as Socket;
  const share = limits.UNTAKEN / 10;
  const others = Array.from({ length: 9 }, () => open('192.0.2.1', share));
  const sockets = [open('192.0.2.2', 2 * share), ...others];
  endIdle(new Set(sockets.slice(0, -1)));
  expect(ended).toEqual([]);
  endIdle(new Set(sockets));
  expect(ended).toEqual(Array(6).fill('192.0.2.1'));
});
