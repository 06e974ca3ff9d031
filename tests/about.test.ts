/*
 * Plays two visits to the app in a browser against a test server. The first sends a problem report
 * while offline, repeats it once online, and then reads the stored JSON from the server's data
 * folder. The second follows a link that opens in a new tab and checks its language.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Locator } from 'playwright-core';
import { expect, test } from 'vitest';
import { onlineStage } from './support/onlineStage';
import { PRESS_PAUSE } from './support/pressPause';
import { skipTutorial } from './support/skipTutorial';

const online = onlineStage('built');

/**
 * Waits for PRESS_PAUSE before tapping. Used for controls that appear in response to the step
 * before, such as a menu item or 'Try again'.
 */
async function tap(control: Locator): Promise<void> {
  await control.page().waitForTimeout(PRESS_PAUSE);
  await control.tap();
}

test('a problem report that could not be sent can be sent later, and contains the deal', async () => {
  const page = await online.stage.open('/');
  await skipTutorial(page);
  await page.getByRole('button', { name: 'Start game' }).tap();
  // The report is expected to contain the deal, so the test goes on only when the bidding has
  // begun.
  await page.getByRole('dialog').getByRole('button', { name: /^Pass/ }).waitFor();
  await page.getByRole('button', { name: 'Menu' }).tap();
  await tap(page.getByRole('menuitem', { name: 'Report a problem' }));
  await page.getByRole('textbox').fill('What is wrong: 50/50?');
  await page.context().setOffline(true);
  await page.getByRole('button', { name: 'Send' }).tap();
  await page.getByText('error code 502').waitFor();
  // The text is not typed again: the stored description shows that it outlasted the failed
  // attempt.
  await page.context().setOffline(false);
  await tap(page.getByRole('button', { name: 'Try again' }));
  await page.getByText('Thank you for your report').waitFor();
  // The switch for sending the report by email is missing, because this build has no email address for it.
  expect(await page.getByRole('switch').count()).toBe(0);

  const folder = join(online.server.dataFolder, 'reports');
  const reports = readdirSync(folder).map((name) => JSON.parse(readFileSync(join(folder, name), 'utf8')));
  // An array has to match in length too, so the failed attempt must not have left a second report.
  expect(reports).toMatchObject([
    { description: 'What is wrong: 50/50?', currentScreen: 'GAME', game: { round: { round_num: 0 } } },
  ]);
});

test('the About page leads to the privacy statement in the language of the app', async () => {
  const page = await online.stage.open('/');
  await skipTutorial(page);
  await page.getByRole('button', { name: /^About/ }).tap();
  // Starts listening before the tap. Otherwise the new tab could open before anyone waits for it.
  const opened = page.waitForEvent('popup');
  await page.getByRole('link', { name: 'Privacy statement' }).tap();
  const privacy = await opened;
  await privacy.getByRole('heading', { name: 'On the server' }).waitFor();
  // isVisible answers at once without waiting. That is enough here, because the English heading
  // has already appeared.
  expect(await privacy.getByRole('heading', { name: 'На сервере' }).isVisible()).toBe(false);
});
