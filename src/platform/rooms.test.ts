import { expect, onTestFinished, test, vi } from 'vitest';
import { createRoomClient } from './rooms';

/** How long the server takes to send the state of the room, in ms. This imitates a slow connection. */
const STATE_TIME = 5000;

vi.mock('colyseus.js', () => ({
  Room: class {
    readonly connection = { transport: { ws: { close() {} } } };
    #tell = () => {};
    connect = () => setTimeout(() => this.#tell(), STATE_TIME);
    onStateChange = (listener: () => void) => {
      this.#tell = listener;
    };
    onMessage() {}
    onError() {}
    onLeave() {}
  },
}));

test('the second attempt waits long enough for a state that takes five seconds to arrive', async () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const place = { sessionId: 'a', room: { name: 'lobby', roomId: 'b', processId: 'c' } };
  const ask = vi.fn(async () => Response.json(place));
  vi.stubGlobal('fetch', ask);
  const lobby = createRoomClient('ws://x').joinOrCreate('lobby', {}, new AbortController().signal);
  const onEntry = vi.fn();
  void lobby.then(onEntry);
  await vi.advanceTimersByTimeAsync(3000 + STATE_TIME);
  expect([onEntry.mock.calls.length, ask.mock.calls.length]).toEqual([1, 2]);
});

test('the error page of a proxy means at once that the server was not reached', async () => {
  vi.stubGlobal('fetch', async () => new Response('Bad Gateway', { status: 502 }));
  vi.stubGlobal('WebSocket', class {});
  const lobby = createRoomClient('ws://x').joinOrCreate('lobby', {}, new AbortController().signal);
  await expect(lobby).rejects.toMatchObject({ code: 0 });
});
