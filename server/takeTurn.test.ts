import { type AddressInfo, connect, createServer, type Socket } from 'node:net';
import { expect, test, vi } from 'vitest';
import { monotonicNow } from '../src/platform/clock';
import { countArrival, takeTurn } from './takeTurn';

function work(ms: number): void {
  for (const begin = monotonicNow(); monotonicNow() < begin + ms; );
}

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
    work(time);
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
  const end = Promise.all(answers).finally(() => vi.useRealTimers());
  while (vi.isFakeTimers()) await vi.advanceTimersByTimeAsync(10);
  await end;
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

test('who knocks is let in before all are served who are inside', async () => {
  let served = 0;
  let servedBefore = 0;
  const server = createServer((socket) => {
    countArrival();
    work(1);
    servedBefore = served;
    socket.destroy();
  });
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));
  const requests = Array.from({ length: 200 }, async () => {
    await takeTurn({ socket: { remoteAddress: '192.0.2.5' } as Socket, headers: {}, url: '/' });
    work(1);
    served++;
  });
  const { port } = server.address() as AddressInfo;
  for (let i = 0; i < 100; i++) connect(port, '127.0.0.1').on('error', () => {});
  await Promise.all(requests);
  server.close();
  expect(servedBefore).toBeLessThan(50);
});
