import { fileURLToPath } from 'node:url';
import { type BrowserContext, chromium } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { findChromium } from '../tools/setup.mjs';
import { type Stage, startStage } from './support/stage';

declare const pressBack: () => Promise<void>;

/** Pause before a press of Back, in ms. The app delays presses that follow each other within a second. */
const BACK_PAUSE = 1200;

let stage: Stage;
let context: BrowserContext;

beforeAll(async () => {
  stage = await startStage();
  const extension = fileURLToPath(new URL('support/backButton', import.meta.url));
  context = await chromium.launchPersistentContext('', {
    executablePath: findChromium()!,
    ignoreDefaultArgs: ['--disable-extensions'],
    args: [`--disable-extensions-except=${extension}`, `--load-extension=${extension}`],
  });
});
afterAll(async () => {
  await context.close();
  await stage.close();
});

test("the browser's Back button closes the menu, then the screen, then leaves the app, with no touch in between", async () => {
  const extension = context.serviceWorkers()[0] ?? (await context.waitForEvent('serviceworker'));
  const page = context.pages()[0]!;
  await page.goto(`${stage.url}/icons/icon-48.png`);
  await page.goto(`${stage.url}/dev/?page=shell`);
  for (const name of ['Play', 'Menu']) {
    await page.getByRole('button', { name, exact: true }).click();
    await page.waitForTimeout(BACK_PAUSE);
  }
  // Chromium would take `page.evaluate` for a touch by the user, so this asks the page in another way.
  const session = await context.newCDPSession(page);
  const look = async () => {
    const expression = '[shell.navigation.currentScreen, document.body.innerText.includes("CLOSE MENU")]';
    return (await session.send('Runtime.evaluate', { expression, returnByValue: true })).result.value;
  };
  const seen = [await look()];
  for (let press = 0; press < 2; press++) {
    await extension.evaluate(() => pressBack());
    await page.waitForTimeout(BACK_PAUSE);
    seen.push(await look());
  }
  expect(seen).toEqual([
    ['GAME', true],
    ['GAME', false],
    ['HOME', false],
  ]);
  await extension.evaluate(() => pressBack());
  await page.waitForURL(/icon-48/);
});
