import { expect, test } from 'vitest';
import { ScriptedPlayer } from '../server/support/ScriptedPlayer';
import { onlineStage } from './support/onlineStage';
import { newName } from './support/people';
import { TablePlayer } from './support/TablePlayer';

declare const noticeTimes: Readonly<Record<string, number>>;

const online = onlineStage();

test('notices about players stay long enough to be read, even if the deal goes on', async () => {
  const { server, stage } = online;
  const [boris, clara] = await Promise.all(
    [newName('Boris'), newName('Clara')].map(
      async (name) => new ScriptedPlayer({ url: server.url, token: await server.signUp(name) }),
    ),
  );
  const room = await boris!.create({ league: '0', longMissingMargin: 1000, convention: { pool: 20 } });
  const page = await stage.open(
    `/dev/?page=match&name=${newName('Anna')}&room=${room}&confirmDelay=IMMEDIATE&contractPanelStyle=PANEL`,
  );
  // Measures how long each notice is visible, in ms.
  await page.evaluate(() => {
    const times: Record<string, number> = {};
    const since = new Map<string, number>();
    new MutationObserver(() => {
      const shown = [...document.querySelectorAll('[role="status"]')].map(({ textContent }) => textContent);
      for (const text of shown) if (!since.has(text)) since.set(text, performance.now());
      for (const [text, start] of since) {
        if (shown.includes(text)) continue;
        times[text] = performance.now() - start;
        since.delete(text);
      }
    }).observe(document.body, { childList: true, subtree: true });
    Object.assign(window, { noticeTimes: times });
  });
  const start = page.getByRole('button', { name: 'START', exact: true });
  await start.tap();
  await page.getByRole('alertdialog').getByRole('button', { name: 'START', exact: true }).tap();
  boris!.confirm();

  const anna = new TablePlayer(page);
  /** Plays on until a notice with these words has disappeared. Returns how long it was visible, in ms. */
  const timeOf = async (words: string): Promise<number> => {
    while (true) {
      const times = await page.evaluate(() => noticeTimes);
      const notice = Object.keys(times).find((text) => text.includes(words));
      if (notice) return times[notice]!;
      await anna.act();
    }
  };
  await expect.poll(async () => (await anna.hand()).length).toBe(10);
  await clara!.join(room);
  expect(await timeOf('joined the table')).toBeGreaterThan(3000);
  clara!.cut();
  expect(await timeOf('left the table')).toBeGreaterThan(7000);
  // Anna is away long enough for a bot to take the seat and play.
  await page.context().setOffline(true);
  await page.waitForTimeout(15_000);
  await page.context().setOffline(false);
  expect(await timeOf('You were absent')).toBeGreaterThan(7000);
});
