import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { startTestServer, type TestServer } from '../support/startTestServer';

vi.mock('node:fs', async (original) => ({
  ...(await original<typeof import('node:fs')>()),
  statfsSync: () => ({ bavail: 100_000, bsize: 4096 }),
}));

let server: TestServer;
beforeAll(async () => {
  server = await startTestServer();
});
afterAll(() => server.close());

test('if the disk is nearly full, only accounts and games are saved', async () => {
  const token = await server.signUp('Anna');
  expect((await server.post('user/getUser', {}, token)).json.username).toBe('Anna');
  const place = { token: 'x'.repeat(4096), type: 'fcm' };
  expect((await server.post('user/registerNotificationToken', place, token)).status).toBe(507);
  expect((await server.post('reports/Anna', {})).status).toBe(507);
});
