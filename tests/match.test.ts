import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { startTestServer, type TestServer } from '../server/support/startTestServer';
import { type Stage, startStage } from './support/stage';
import { TablePlayer } from './support/TablePlayer';

let server: TestServer;
let stage: Stage;

beforeAll(async () => {
  server = await startTestServer();
  stage = await startStage('dev', server.url);
});
afterAll(async () => {
  await stage?.close();
  await server?.close();
});

const suffix = Date.now() % 100_000;
const openTable = (name: string, more = '') =>
  stage.open(`/dev/?page=match&name=${name}${suffix}&confirmDelay=IMMEDIATE${more}`);
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last().tap();

test('two people meet at a table, talk, lose it, and play a deal to its end', async () => {
  const anna = await openTable('Anna', '&isPrivate=true');
  const pin = await anna.getByText(/^PIN: \d{4}$/).textContent();
  const boris = await openTable('Boris', `&room=${new URL(anna.url()).searchParams.get('room')}`);
  await boris.getByRole('textbox').fill(pin!.slice(-4));
  await press(boris, 'OK');
  await anna.getByText(`Boris${suffix}`).waitFor();
  await press(boris, 'START');
  await press(boris, 'START');
  await anna.getByText('ready').waitFor();
  await press(anna, 'START');
  await press(anna, 'START');

  const players = [anna, boris].map((page) => new TablePlayer(page));
  for (const player of players) await expect.poll(async () => (await player.hand()).length).toBe(10);

  await press(boris, 'Chat');
  await boris.getByRole('textbox').fill('good luck');
  await press(boris, 'Send');
  await anna.getByText('good luck').waitFor();
  await press(boris, 'Back');

  const [annas, boriss] = players as [TablePlayer, TablePlayer];
  const playAll = async (isDone: () => Promise<boolean>) => {
    while (!(await isDone())) for (const player of players) await player.act();
  };
  await playAll(async () => (await annas.hand()).length === 7);
  await boris.context().setOffline(true);
  await annas.act();
  await boris.context().setOffline(false);
  const isOver = async () =>
    (await anna.getByText('New deal').count()) + (await boris.getByText('New deal').count()) === 2;
  await playAll(isOver);
  expect(await annas.hand()).toHaveLength(10);
  expect(await boriss.hand()).toHaveLength(10);
  expect(stage.errors.filter((error) => !/ERR_INTERNET|403/.test(error))).toEqual([]);
});
