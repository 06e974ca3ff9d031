import { afterAll, beforeAll, expect, test } from 'vitest';
import { WebSocket } from 'ws';
import { startTestServer, type TestServer } from '../support/startTestServer';

let server: TestServer;
beforeAll(async () => {
  server = await startTestServer({ address: 'https://cards.example.org/game' });
});
afterAll(() => server.close());

/** What is answered to a question for a seat that has a connection of its own, or the code with which that ends. */
function ask(way: string, origin: string | undefined, question: string): Promise<unknown> {
  const socket = new WebSocket(`${server.url.replace('http', 'ws')}/game/matchmake/${way}`, { origin });
  return new Promise((resolve) => {
    socket.on('open', () => socket.send(question));
    socket.on('message', (text) => resolve(JSON.parse(String(text))));
    socket.on('error', () => {}).on('close', resolve);
  });
}

const SEAT = { sessionId: expect.any(String), room: expect.objectContaining({ name: 'lobby' }) };

test.each([
  ['the app', 'joinOrCreate/lobby', 'https://cards.example.org', '{}', SEAT],
  ['the app by the address of the server', 'joinOrCreate/lobby', undefined, '{}', SEAT],
  [
    'who asks for a table that is gone',
    'joinById/gone',
    undefined,
    '{}',
    expect.objectContaining({ code: 4212 }),
  ],
  ['a page of another address', 'joinOrCreate/lobby', 'https://evil.example', '{}', 1006],
  ['who wants a new table, which is asked for once', 'create/match', undefined, '{}', 1006],
  ['who sends no question', 'joinOrCreate/lobby', undefined, '{', 1006],
])('%s asks for a seat by a connection of its own', async (_, way, origin, question, answer) => {
  expect(await ask(way, origin, question)).toEqual(answer);
});
