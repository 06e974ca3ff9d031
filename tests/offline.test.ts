import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { skipTutorial } from './support/skipTutorial';
import { devices, type Stage, startStage } from './support/stage';
import { TablePlayer } from './support/TablePlayer';

let stage: Stage;
beforeAll(async () => {
  stage = await startStage('built');
});
afterAll(() => stage.close());

/** Opens the app for the first time, and waits until the service worker has stored it. */
async function install(): Promise<Page> {
  const page = await stage.open('/');
  await skipTutorial(page);
  await page.getByRole('button', { name: 'Start game' }).waitFor();
  await page.evaluate(async () => void (await navigator.serviceWorker.ready));
  return page;
}

test('a newer version takes over while the app is in the background, and the game continues', async () => {
  const page = await install();
  await page.getByRole('button', { name: 'Start game' }).tap();
  const player = new TablePlayer(page);
  await expect.poll(async () => (await player.hand()).length).toBe(10);
  const hand = await player.hand();

  await stage.publish('9.9');
  await page.evaluate(async () => {
    const registration = await navigator.serviceWorker.ready;
    await registration.update();
    while (!registration.waiting) await new Promise((done) => setTimeout(done, 50));
  });
  const second = await page.context().newPage();
  await second.goto(stage.url);
  await page.evaluate(() => Object.assign(window, { isSame: true }));
  await second.evaluate(() => void dispatchEvent(new Event('pagehide')));
  await page.waitForTimeout(3000);
  expect(await page.evaluate(() => 'isSame' in window), 'the visible tab is not reloaded').toBe(true);
  await second.close();
  await page.evaluate(() => void dispatchEvent(new Event('pagehide')));
  await page.getByText('9.9').waitFor({ state: 'attached' });
  await expect.poll(() => player.hand()).toEqual(hand);
  expect(stage.errors).toEqual([]);
});

test('an invitation opens the app from its cache, and is followed once this tab has taken over the game', async () => {
  const first = await install();
  const page = await first.context().newPage();
  await page.goto(`${stage.url}/join/Ab3`);
  const toHere = page.getByRole('button', { name: 'CONTINUE HERE' });
  await toHere.waitFor();
  expect(page.url()).toBe(`${stage.url}/#matches/Ab3`);
  await page.waitForTimeout(1000);
  await toHere.tap();
  const form = page.getByRole('dialog', { name: 'Create free account' });
  await form.waitFor();
  expect(page.url()).toBe(`${stage.url}/`);

  await page.waitForTimeout(1000);
  await form.getByRole('button', { name: 'Close' }).tap();
  await form.waitFor({ state: 'detached' });
  await page.evaluate(() => void (location.hash = '#matches/Cd4'));
  await form.waitFor();
  // There is no game server in this test, so the app's requests to it have failed, as expected.
  await page.context().close();
  stage.errors.length = 0;
});

test('on a first visit, the app loads the newer version if files of the older one are gone', async () => {
  const page = await stage.open('/', { ...devices.phone, serviceWorkers: 'block' });
  await skipTutorial(page);
  const quest = page.getByRole('button', { name: /Misère of the day/i });
  await quest.waitFor();
  await stage.publish('9.8');
  await quest.tap();
  await page.getByText('9.8').waitFor();
  // The browser has logged an error for each missing file, as expected.
  stage.errors.length = 0;
});

test('after the first start, rules library, games and the chosen card deck work without a connection', async () => {
  const first = await install();
  const context = first.context();
  const isLoaded = context.waitForEvent('response', (response) => response.url().includes('maya_36'));
  await first.getByRole('button', { name: 'Settings' }).tap();
  await first.getByRole('button', { name: /^Card deck: / }).tap();
  await first.getByRole('radio', { name: 'Maya' }).tap();
  await isLoaded;
  await first.getByRole('dialog').waitFor({ state: 'detached' });
  await first.getByRole('button', { name: 'Back' }).tap();
  await first.getByRole('button', { name: 'Start game' }).waitFor();
  await first.close();
  await stage.disconnect();

  const page = await context.newPage();
  await page.goto(stage.url);
  await readRules(page);
  await page.getByRole('button', { name: 'Start game' }).tap();
  await page.getByRole('dialog').getByRole('button', { name: /^Pass/ }).tap();
  // The button appears once the bots have bid, either under the open talon or at the start of all-pass play.
  await page.getByRole('button', { name: 'CONTINUE' }).waitFor();
  expect(await page.locator('[src*="maya_"], [style*="maya_"]').count()).toBeGreaterThan(0);
  expect([await listBroken(page), stage.errors]).toEqual([[], []]);
});

/** Lists the pictures that could not be loaded. */
const listBroken = (page: Page) =>
  page.evaluate(() =>
    [...document.images]
      .filter((image) => image.complete && image.naturalWidth === 0)
      .map(({ src, srcset }) => src || srcset),
  );

/** Reads an article of the rules library and returns to the home screen with the Back button. */
async function readRules(page: Page): Promise<void> {
  const article = page.getByRole('button', { name: 'Pool: how to compute' });
  const heading = page.getByRole('heading', { name: 'Four players, Leningrad' });
  const heightOf = async () => (await heading.boundingBox())!.y;
  await page.getByRole('button', { name: 'Library' }).tap();
  await article.tap();
  await heading.waitFor();
  const start = await heightOf();
  expect(start).toBeGreaterThan(2000);
  await page.getByRole('link', { name: 'four', exact: true }).tap();
  await expect.poll(heightOf).toBeLessThan(120);
  expect(await listBroken(page)).toEqual([]);
  // The "Up" button leads back to the link that the user has followed within the article.
  await page.getByRole('button', { name: 'Up' }).tap();
  await expect.poll(heightOf).toBe(start);

  for (const next of [article, page.getByRole('button', { name: 'Start game' })]) {
    await page.waitForTimeout(1100);
    await page.goBack();
    await next.tap({ trial: true });
  }
}
