import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { onlineStage } from './support/onlineStage';
import { PRESS_PAUSE } from './support/pressPause';
import { skipTutorial } from './support/skipTutorial';
import { TablePlayer } from './support/TablePlayer';

const online = onlineStage();
let page: Page;

async function press(name: string | RegExp): Promise<void> {
  await page.waitForTimeout(PRESS_PAUSE);
  await page.getByRole('button', { name }).last().tap();
}

async function signIn(name: string): Promise<void> {
  const username = page.getByLabel('Username', { exact: true });
  await username.waitFor();
  await page.waitForTimeout(PRESS_PAUSE);
  const toLogin = page.getByRole('button', { name: /^Have an account/ });
  if (await toLogin.isVisible()) await toLogin.tap();
  await username.fill(name);
  await page.getByLabel('Password', { exact: true }).fill(`${name}-Pass1`);
  // Matches the whole text, because the notice "Login success" may still be visible from an earlier login.
  await press(/^login$/i);
}

/** Closes the description of the quest and returns the number of cards in the user's hand. */
async function countCards(): Promise<number> {
  await press('OK');
  await page.waitForTimeout(PRESS_PAUSE);
  return (await new TablePlayer(page).hand()).length;
}

/** Goes back from the table to the home screen. */
async function leave(): Promise<void> {
  for (const _ of ['the table', 'the quests']) {
    await page.waitForTimeout(PRESS_PAUSE);
    await page.goBack();
  }
}

async function signOut(): Promise<void> {
  await page.getByRole('tab', { name: /online/i }).tap();
  await press('Log out');
  await page.getByRole('alertdialog').getByRole('button').last().tap();
}

test('two users of one device each have their own attempts at the misère of the day', async () => {
  const { server, stage } = online;
  const [anna, boris] = [`Anna${Date.now() % 100_000}`, `Boris${Date.now() % 100_000}`];
  for (const name of [anna, boris]) await server.signUp(name);
  page = await stage.open('/');
  await skipTutorial(page);
  await press(/^Misère of the day/i);
  // Closes the explanation of notifications.
  await press('OK');
  await press('Begin first task');
  await signIn(anna);
  expect(await countCards()).toBe(10);
  const player = new TablePlayer(page);
  // Plays one card for each defender. Then it is the bot's turn, and the app saves the attempt.
  for (let numPlayed = 0; numPlayed < 2; ) if (await player.act()) numPlayed++;
  await leave();
  await signOut();

  await press(/^Misère of the day discover/i);
  await press('Begin first task');
  await signIn(boris);
  expect(await countCards()).toBe(10);
  await leave();
  await signOut();

  await press(/^Misère of the day discover/i);
  await press('Begin first task');
  await signIn(anna);
  expect(await countCards()).toBe(9);
  await leave();

  // Anna's session has ended on the server, and Boris signs in instead of her.
  server.data.database.exec('DELETE FROM sessions');
  await press(/^Misère of the day continue/i);
  await signIn(boris);
  await press(/^Continue/i);
  expect(await countCards()).toBe(10);
});
