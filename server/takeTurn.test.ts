import { expect, test } from 'vitest';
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
  const ask = async (address: string, time: number) => {
    await takeTurn(address);
    order.push(address);
    for (const begin = monotonicNow(); monotonicNow() < begin + time; );
  };
  // One home has more IPv6 addresses than can be counted.
  const costly = Array.from({ length: 10 }, (_, index) => ask(`2001:db8:0:${index}::`, 30));
  await Promise.all([...costly, ask('192.0.2.2', 0)]);
  clearInterval(games);
  expect(order.indexOf('192.0.2.2')).toBe(1);
  expect(longest).toBeLessThan(100);
});
