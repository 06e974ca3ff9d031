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
  server = await startTestServer({ appFolder, appPeers: { dataHost: 'data.org/cards' } });
});
afterAll(() => server.close());

const load = (accepted: string) =>
  fetch(`${server.url}/app.js`, { headers: { 'accept-encoding': accepted } });

test('the pages say what they may load, and let nobody frame or steer them', async () => {
  writeFileSync(join(appFolder, 'index.html'), '<title>App</title>');
  const { headers } = await fetch(server.url);
  expect(headers.get('cross-origin-opener-policy')).toBe('same-origin');
  const policy = headers.get('content-security-policy')!.split('; ');
  expect(policy).toContain("frame-ancestors 'none'");
  const host = new URL(server.url).host;
  const connect = `connect-src 'self' ws://${host} wss://${host}`;
  expect(policy).toContain(`${connect} http://data.org https://data.org ws://data.org wss://data.org`);
});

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

test('a file is read once for all who ask for it', async () => {
  write('first;'.repeat(500), 3);
  await load('identity');
  write('other;'.repeat(500), 3);
  expect(await (await load('identity')).text()).toBe('first;'.repeat(500));
});
