import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { onlineStage } from './support/onlineStage';
import { PRESS_PAUSE } from './support/pressPause';
import { TablePlayer } from './support/TablePlayer';

const online = onlineStage();

const suffix = Date.now() % 100_000;
const openTable = (name: string, more = '') =>
  online.stage.open(`/dev/?page=match&name=${name}${suffix}&confirmDelay=IMMEDIATE${more}`);

async function press(page: Page, name: string): Promise<void> {
  await page.waitForTimeout(PRESS_PAUSE);
  await page.getByRole('button', { name, exact: true }).last().tap();
}

/** Confirms that the user is ready, and that a bot may take the empty seat. */
async function start(page: Page): Promise<void> {
  await press(page, 'START');
  await page.getByRole('alertdialog').waitFor();
  await press(page, 'START');
}

test('two people meet at a table, chat, and continue after a lost connection', async () => {
  const anna = await openTable('Anna', '&isPrivate=true');
  const pin = await anna.getByText(/^PIN: \d{4}$/).textContent();
  await anna.waitForURL(/room=./);
  const boris = await openTable('Boris', `&room=${new URL(anna.url()).searchParams.get('room')}`);
  await boris.getByRole('textbox').fill(pin!.slice(-4));
  await boris.getByRole('textbox').press('Enter');
  await anna.getByText(`Boris${suffix}`).first().waitFor();
  await start(boris);
  await anna.getByText('ready').waitFor();
  await start(anna);

  const players = [anna, boris].map((page) => new TablePlayer(page));
  for (const player of players) await expect.poll(async () => (await player.hand()).length).toBe(10);

  await press(boris, 'Chat');
  await boris.getByRole('textbox').fill('good luck');
  await press(boris, 'Send');
  // Opens the chat as some screen readers do, with nothing but a click.
  await anna.getByRole('button', { name: 'good luck' }).dispatchEvent('click');
  await anna.getByRole('textbox').waitFor();
  await press(anna, 'Back');
  // A user who is banned while the chat is open learns of it after sending a line.
  online.server.data.database
    .prepare('INSERT INTO bans (user, reason, until) SELECT id, ?, ? FROM users WHERE username = ?')
    .run('Rude', Date.now() + 60_000, `Boris${suffix}`);
  await boris.getByRole('textbox').fill('bad luck');
  await press(boris, 'Send');
  await boris.getByText('Your chat access is temporarily suspended').waitFor();
  await boris.getByRole('textbox').waitFor({ state: 'detached' });

  // In open whist, one player also plays the other's cards. So both continue until neither has more than
  // `numCards` cards.
  const playUntil = async (numCards: number) => {
    while ((await Promise.all(players.map((each) => each.hand()))).some(({ length }) => length > numCards)) {
      for (const player of players) await player.act();
    }
  };
  await playUntil(8);
  await boris.context().setOffline(true);
  await boris.waitForTimeout(1000);
  await boris.context().setOffline(false);
  await playUntil(6);
  expect(online.stage.errors.filter((error) => !/ERR_INTERNET|403/.test(error))).toEqual([]);
});
