import { mkdtempSync, utimesSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { startTestServer, type TestServer } from './support/startTestServer';

const appFolder = mkdtempSync(join(tmpdir(), 'dravik-app-'));
const file = join(appFolder, 'app.js');
const write = (text: string, time: number) => {
  writeFileSync(file, text);
  utimesSync(file, time, time);
};

let server: TestServer;
beforeAll(async () => {
  write('first;'.repeat(500), 1);
  server = await startTestServer({ appFolder });
});
afterAll(() => server.close());

const load = (accepted: string) =>
  fetch(`${server.url}/app.js`, { headers: { 'accept-encoding': accepted } });

test('each browser gets a script as it can unpack it, and the newest one', async () => {
  for (const [accepted, packing] of [
    ['gzip, deflate, br', 'br'],
    ['gzip, deflate', 'gzip'],
    ['identity', null],
  ] as const) {
    const answer = await load(accepted);
    expect(answer.headers.get('content-encoding')).toBe(packing);
    expect(await answer.text()).toBe('first;'.repeat(500));
  }
  write('other;'.repeat(500), 2);
  expect(await (await load('br')).text()).toBe('other;'.repeat(500));
});
