import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { interrupt } from './support/interruptions';
import { type Line, layLine } from './support/Line';
import { onlineStage } from './support/onlineStage';
import { TablePlayer } from './support/TablePlayer';

const online = onlineStage();

let line: Line;
beforeAll(async () => {
  line = await layLine(online.stage.url);
});
afterAll(() => line?.close());

const suffix = Date.now() % 100_000;
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last().tap();

/** The page of the player whose connection is disturbed. Another player waits at the table. */
let anna: Page;
beforeAll(async () => {
  const open = (name: string, address: string, more = '') =>
    online.stage.open(`${address}/dev/?page=match&name=${name}${suffix}&confirmDelay=IMMEDIATE${more}`);
  anna = await open('Anna', line.url);
  await anna.waitForURL(/room=[\w-]/);
  const boris = await open(
    'Boris',
    online.stage.url,
    `&room=${new URL(anna.url()).searchParams.get('room')}`,
  );
  await anna.getByText(`Boris${suffix}`).first().waitFor();
  for (const page of [boris, anna]) {
    await press(page, 'START');
    await press(page, 'START');
  }
  await vi.waitFor(async () => expect(await new TablePlayer(anna).hand()).toHaveLength(10), 30_000);
});

test.each([
  // The app gives up on a connection after eight seconds without an answer, so this takes longer.
  ['no network', 9000, 2000],
  ['a server that is out of reach', 3000, 2000],
  ['a phone asleep', 2000, 2000],
  ['Wi-Fi, then mobile', 0, 2000],
  ['requests without an answer', 12_000, 5000],
] as const)('%s for %d ms: the player is back within %d ms', async (kind, time, limit) => {
  expect(await interrupt(kind, time, line, anna)).toBeLessThan(limit);
  expect(await new TablePlayer(anna).hand()).toHaveLength(10);
});

test('a notice is shown as long as the server does not answer', async () => {
  const sign = anna.getByText('No connection, trying to reconnect...');
  line.hang(true);
  await sign.waitFor({ timeout: 7000 });
  line.restore();
  await sign.waitFor({ state: 'detached' });
});

test('the player also returns if every answer takes four seconds', async () => {
  line.delay(4000);
  await interrupt('no network', 1000, line, anna);
  line.delay(0);
  expect(await new TablePlayer(anna).hand()).toHaveLength(10);
});
