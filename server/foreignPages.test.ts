import { afterAll, beforeAll, expect, test } from 'vitest';
import { startTestServer, type TestServer } from './support/startTestServer';

const APP = 'https://cards.example.org';

let server: TestServer;
let anna: string;
let boris: string;

beforeAll(async () => {
  server = await startTestServer({ address: APP });
  anna = await server.signUp('Anna');
  boris = await server.signUp('Boris');
});
afterAll(() => server.close());

const post = (path: string, headers: Readonly<Record<string, string>>, method = 'POST') =>
  fetch(server.url + path, { method, headers, body: method === 'POST' ? '{}' : undefined });

const SIBLING = 'https://other.example.org';
const ROOM = '/game/matchmake/joinOrCreate/lobby';

test.each<[string, Readonly<Record<string, string>>, string, boolean]>([
  ['a page next door', { origin: SIBLING, 'sec-fetch-site': 'same-site' }, '/user/getUser/', false],
  ['an unrelated page', { origin: 'https://a.com', 'sec-fetch-site': 'cross-site' }, '/user/getUser/', false],
  ['one on its way into a room', { origin: SIBLING, 'sec-fetch-site': 'same-site' }, ROOM, false],
  ['another page without HTTPS', { origin: 'http://other' }, '/user/getUser/', false],
  ['a page that hides where it stands', { origin: 'null' }, '/user/getUser/', false],
  ['the same with a report', { origin: 'null', 'sec-fetch-site': 'cross-site' }, '/reports/x', false],
  ['the app', { origin: 'https://a', 'sec-fetch-site': 'same-origin' }, '/user/getUser/', true],
  ['the app without HTTPS', { origin: 'HOST' }, '/user/getUser/', true],
  ['the app at its own address', { origin: APP, 'sec-fetch-site': 'cross-site' }, '/user/getUser/', true],
  ['the app on its way into a room', { origin: APP, 'sec-fetch-site': 'same-site' }, ROOM, true],
  ['a client without a browser', {}, '/user/getUser/', true],
  ['the page for a new password', { origin: 'null', 'sec-fetch-site': 'same-origin' }, '/reset/x', true],
  ['the same without HTTPS', { origin: 'null' }, '/reset/x', true],
])('who sends a request: %s', async (_, { origin, ...headers }, path, isLetThrough) => {
  const sender = origin && { origin: origin === 'HOST' ? server.url : origin };
  const { status } = await post(path, { ...headers, ...sender, cookie: `x-session-id=${anna}` });
  expect(status !== 403).toBe(isLetThrough);
});

test('the app at another address than its servers may ask them', async () => {
  const asked = await post('/user/getUser/', { origin: APP }, 'OPTIONS');
  expect([asked.status, asked.headers.get('access-control-allow-origin')]).toEqual([204, APP]);
  expect(asked.headers.get('access-control-allow-headers')).toContain('x-session-id');
  const answer = await post('/user/getUser/', { origin: APP, 'x-session-id': anna });
  expect([answer.status, answer.headers.get('access-control-allow-origin')]).toEqual([200, APP]);
  expect((await post('/user/getUser/', { origin: SIBLING }, 'OPTIONS')).status).toBe(404);
});

test.each([
  ['the header', { 'x-session-id': 'ANNA' }, 'Anna'],
  ['a cookie without one', { cookie: 'x-session-id=ANNA' }, 'Anna'],
  [
    'the header, whatever cookie another page has set',
    { 'x-session-id': 'ANNA', cookie: 'x-session-id=BORIS' },
    'Anna',
  ],
  ['an empty header, whatever the cookie', { 'x-session-id': '', cookie: 'x-session-id=BORIS' }, undefined],
])('a session is that of %s', async (_, headers, username) => {
  const fill = (text: string) => text.replace('ANNA', anna).replace('BORIS', boris);
  const filled = Object.fromEntries(Object.entries(headers).map(([name, text]) => [name, fill(text)]));
  expect((await (await post('/user/getUser/', filled)).json()).username).toBe(username);
});
