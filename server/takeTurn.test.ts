import type { Socket } from 'node:net';
import { expect, test, vi } from 'vitest';
import { monotonicNow } from '../src/platform/clock';
import { takeTurn } from './takeTurn';

test('games go on between requests, and who has cost nothing comes first', async () => {
  let longest = 0;
  let last = monotonicNow();
  const games = setInterval(() => {
    longest = Math.max(longest, monotonicNow() - last);
    last = monotonicNow();
  }, 1);
  const order: string[] = [];
  const ask = async (remoteAddress: string, url: string, time: number) => {
    await takeTurn({ socket: { remoteAddress } as Socket, headers: {}, url });
    order.push(url);
    for (const begin = monotonicNow(); monotonicNow() < begin + time; );
  };
  // One home has more IPv6 addresses than can be counted.
  const costly = Array.from({ length: 10 }, (_, index) => ask(`2001:db8:0:${index}::`, '/stats/games', 50));
  await Promise.all([...costly, ask('192.0.2.2', '/stats/games?', 0), ask('2001:db8::', '/game/', 0)]);
  clearInterval(games);
  expect(order.slice(0, 4)).toEqual(['/stats/games', '/stats/games?', '/stats/games', '/game/']);
  expect(longest).toBeLessThan(250);
});

test('who asks for something cheap without end has it refused to nobody behind his address', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'performance'] });
  const request = { socket: { remoteAddress: '192.0.2.3' } as Socket, headers: {}, url: '/lobby' };
  const answers = Array.from({ length: 3000 }, async () => {
    await takeTurn(request);
    vi.advanceTimersByTime(1);
  });
  await Promise.all([...answers, vi.advanceTimersByTimeAsync(9000)]);
  vi.useRealTimers();
});

test('who asks for hundreds of different things takes one turn, and a class behind his address the next', async () => {
  const order: string[] = [];
  const ask = async (url: string) => {
    await takeTurn({ socket: { remoteAddress: '192.0.2.4' } as Socket, headers: {}, url });
    order.push(url);
  };
  const flood = Array.from({ length: 500 }, (_, index) => ask(`/${index}`));
  await Promise.all([...flood, ...Array.from({ length: 30 }, () => ask('/user/getUser/'))]);
  expect(order.lastIndexOf('/user/getUser/')).toBeLessThan(65);
});
