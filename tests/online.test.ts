import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { onlineStage } from './support/onlineStage';
import { newName, press, signUp } from './support/people';
import { PRESS_PAUSE } from './support/pressPause';
import { devices } from './support/stage';
import { TablePlayer } from './support/TablePlayer';
import { hearTricks, readTricks } from './support/tricks';

const online = onlineStage('built');

/** Confirms that the user is ready, and that a bot may take the empty seat. */
async function start(page: Page): Promise<void> {
  await page.getByRole('button', { name: /^start$/i }).tap();
  await page
    .getByRole('alertdialog')
    .getByRole('button', { name: /^start$/i })
    .tap();
}

/** Plays a user's part to the end of the game. With `losesNetwork`, the user is offline for a while. */
async function play(page: Page, losesNetwork: boolean): Promise<void> {
  const player = new TablePlayer(page);
  const finish = page.getByRole('button', { name: 'Finish game' });
  const isOver = page.getByRole('button', { name: 'New deal' }).or(finish);
  // After a lost connection, the announcements may lack a trick, so they aren't compared with the log.
  let isRecordRead = losesNetwork;
  let numPlayed = 0;
  while (!isRecordRead || !(await finish.isVisible())) {
    if (!isRecordRead && (await isOver.isVisible())) {
      await press(page, 'Log');
      expect(await hearTricks(page)).toEqual(await readTricks(page));
      await page.waitForTimeout(PRESS_PAUSE);
      await page.keyboard.press('Escape');
      isRecordRead = true;
    }
    const played = await player.act();
    if (!played) await page.waitForTimeout(100);
    else if (/^[♠♣♦♥]/.test(played) && ++numPlayed === 3 && losesNetwork) {
      await page.context().setOffline(true);
      await page.getByText('No connection').filter({ visible: true }).waitFor();
      await page.waitForTimeout(5000);
      await page.context().setOffline(false);
    }
  }
  await press(page, 'Finish game');
}

test('two people play a whole online game, from the first start to the new rating', {
  timeout: 900_000,
}, async () => {
  const anna = await online.stage.open('/', {
    ...devices.phone,
    permissions: ['clipboard-read', 'clipboard-write'],
  });
  await anna.getByRole('tab', { name: /online/i }).tap();
  await press(anna, 'Skip');
  await anna.waitForTimeout(PRESS_PAUSE);
  await anna.getByTestId('BUTTON_CREATE_TABLE').tap();
  await anna.getByRole('textbox', { name: 'Pool' }).fill('1');
  await press(anna, 'Create game', 0);
  await signUp(anna, newName('Anna'));

  await press(anna, 'Invite');
  await anna.getByText('The invitation is copied.').first().waitFor();
  const invitation = await anna.evaluate(() => navigator.clipboard.readText());
  const link = new URL(/http\S+/.exec(invitation)![0]);

  const boris = await online.stage.open(link.pathname);
  await signUp(boris, newName('Boris'));
  await anna.getByText('Boris').filter({ visible: true }).waitFor();
  // The app has removed the invitation from the URL, so that a reload doesn't follow it again.
  expect(boris.url()).toBe(`${online.stage.url}/`);

  await Promise.all([anna, boris].map(start));
  // Looking up the rules doesn't take the user away from the table.
  await press(anna, 'Menu');
  await anna.waitForTimeout(PRESS_PAUSE);
  await anna.getByRole('menuitem', { name: 'Game settings' }).tap();
  await anna.getByRole('heading', { name: 'Settings' }).waitFor();
  await press(anna, 'Back');
  await anna.getByRole('button', { name: 'Menu' }).tap({ trial: true });
  await Promise.all([play(anna, true), play(boris, false)]);
  for (const page of [anna, boris]) {
    await press(page, 'Leave the table');
    await page.getByText('Games: 1, Rating').waitFor();
  }
  expect(online.stage.errors).toEqual([]);
});
