import { readdirSync, readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { ScriptedPlayer } from '../server/support/ScriptedPlayer';
import { layLine } from './support/Line';
import { onlineStage } from './support/onlineStage';
import { newName, press, signUp } from './support/people';
import { TablePlayer } from './support/TablePlayer';

const online = onlineStage('built');

test('a report is saved once, and one written without a connection arrives later with its table and deal', async () => {
  const { url, dataFolder, signUp: makeAccount } = online.server;
  const host = new ScriptedPlayer({ url, token: await makeAccount(newName('Host')) });
  await host.create();
  const line = await layLine(online.stage.url);
  const page = await online.stage.open(`${line.url}/#matches/${host.room.id}`);
  await signUp(page, newName('Anna'));
  await press(page, /^start$/i);
  await press(page, /^start$/i);
  host.confirm();
  await expect.poll(async () => (await new TablePlayer(page).hand()).length).toBe(10);

  const report = async (words: string) => {
    await press(page, 'Menu');
    await page.waitForTimeout(500);
    await page.getByRole('menuitem', { name: 'Report a problem' }).tap();
    await page.getByRole('textbox').last().fill(words);
    await press(page, /^send$/i);
    await page.getByText('We will review it soon').waitFor();
    await press(page, 'OK');
  };
  const read = () =>
    readdirSync(`${dataFolder}/reports`).map((name) =>
      JSON.parse(readFileSync(`${dataFolder}/reports/${name}`, 'utf8')),
    );
  await report('The line holds');
  await expect.poll(() => read().length).toBe(1);
  // Waits until the server has sent another message, because only that tells the app that the report has
  // arrived.
  await page.waitForTimeout(1500);

  line.cut();
  await page.context().setOffline(true);
  await report('Written in a tunnel');
  await press(page, 'Menu');
  await page.waitForTimeout(500);
  await page.getByRole('menuitem', { name: 'To tables' }).tap();
  await page.getByRole('tablist').first().waitFor();
  line.restore();
  await page.context().setOffline(false);
  await expect.poll(() => read().length, { timeout: 10_000 }).toBe(2);
  const [first, second] = read().sort((a, b) => a.description.localeCompare(b.description));
  expect([first.description, second.description]).toEqual(['The line holds', 'Written in a tunnel']);
  expect(second).toMatchObject({ table: first.table, player: first.player });
  expect(second.table.id).toBe(host.room.id);
  expect(second.game.round.deal.some((hand: readonly number[]) => hand.length === 10)).toBe(true);
  await line.close();
});
