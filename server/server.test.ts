import { afterAll, beforeAll, expect, test } from 'vitest';
import { startTestServer, type TestServer } from './support/startTestServer';

let server: TestServer;
beforeAll(async () => {
  server = await startTestServer({ admins: ['boss'] });
});
afterAll(() => server.close());

test('a user signs up, signs in and sees the own record', async () => {
  const token = await server.signUp('Иван');
  expect((await server.post('user/getUser', {}, token)).json).toMatchObject({
    username: 'Иван',
    email: 'Иван@example.org',
    role: 'dravik.user',
    avatar: null,
    rating: { rating: 0, points: 0, place: 0 },
  });
});

test('the rooms answer under "/game"', async () => {
  const response = await fetch(`${server.url}/game/matchmake/lobby`);
  expect(await response.json()).toEqual([]);
});
