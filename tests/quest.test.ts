import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { PRESS_PAUSE } from './support/pressPause';
import { devices, type Stage, startStage } from './support/stage';

declare const quest: {
  readonly advise: () => Promise<string | undefined>;
  readonly model: { readonly currentAttempts: readonly number[] };
};

let stage: Stage;
let page: Page;

beforeAll(async () => {
  stage = await startStage('dev');
});
afterAll(() => stage.close());

const button = (name: string | RegExp) => page.getByRole('button', { name }).last();
async function press(name: string | RegExp): Promise<void> {
  await button(name).waitFor();
  await page.waitForTimeout(PRESS_PAUSE);
  await button(name).tap();
}

const isShown = (name: RegExp) => button(name).isVisible();

/** Plays the best cards until a button with this name appears. */
async function playUntil(name: RegExp): Promise<void> {
  while (!(await isShown(name))) {
    const advice = await page.evaluate(() => quest.advise());
    if (advice) {
      // The labels of the partner's cards begin with the partner's name.
      const card = page.getByRole('button', { name: new RegExp(`^(.+: )?${advice}$`) });
      const { x, y } = (await card.boundingBox())!;
      await page.touchscreen.tap(x + 12, y + 20);
      await page.touchscreen.tap(x + 12, y + 20);
    }
    await page.waitForTimeout(300);
  }
}

test('the user solves a quest, gets the reward, sees the solution and replays the deal', async () => {
  page = await stage.open('/dev/?page=quest&language=en&isQuick=true', devices.phone);
  const paid: string[] = [];
  page.on('console', (message) => message.text().startsWith('energy') && paid.push(message.text()));
  // Closes the explanation of notifications.
  await press('OK');
  await press('Begin first task');
  await press('OK');
  await playUntil(/^Continue\.\.\.$/i);
  // Screen readers should announce the play, but not the running timer.
  expect(await page.getByRole('log').textContent()).not.toMatch(/\d:\d\d/);
  await press(/^Continue\.\.\.$/i);
  await press(/^Continue$/i);
  expect(await page.evaluate(() => quest.model.currentAttempts)).toEqual([3]);

  await press('Finalize early');
  await press('OK');
  await page.getByText('Task finished').waitFor();
  await expect.poll(() => paid).toEqual(['energy +3']);
  await press('OK');

  await press(/^Task №3/);
  await press('Solution');
  while (!(await isShown(/^Finish$/i))) {
    const next = page.getByRole('button', { name: 'Next turn', disabled: false });
    if (await next.isVisible()) await next.tap();
    await page.waitForTimeout(300);
  }
  await press(/^Finish$/i);

  await press('Replay');
  await press('Misère player');
  await press('OK');
  await playUntil(/^Finish$/i);
  await page.getByText('You take 3 tricks.').waitFor();
  await press(/^Finish$/i);
  await button('Solution').waitFor();
  expect(stage.errors).toEqual([]);
});
