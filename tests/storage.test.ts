import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { type Stage, startStage } from './support/stage';

let stage: Stage;
beforeAll(async () => {
  stage = await startStage();
});
afterAll(() => stage.close());

const PAGE = '/dev/?page=storage';

const isElsewhere = (page: Page) => page.evaluate(() => holder.claimed.then(() => holder.isElsewhere));

test('data that is written while the page closes is not lost', async () => {
  const page = await stage.open(PAGE);
  await page.evaluate(async () => {
    await storage.secretApi('dravik:token').set('secret');
    for (let i = 0; i <= 20; i++) {
      onAppState((state) => state === 'background' && storage.set('dravik:settings', `${i}`));
    }
  });
  await page.reload();
  expect(await page.evaluate(() => storage.get('dravik:settings'))).toBe('20');
  expect(await page.evaluate(() => storage.secretApi('dravik:token').get())).toBe('secret');
  expect(await page.evaluate(() => storage.get('dravik:token'))).not.toContain('secret');
});

test('when a second tab takes over the game, the first one can no longer save it', async () => {
  const first = await stage.open(PAGE);
  expect(await isElsewhere(first)).toBe(false);
  const second = await first.context().newPage();
  await second.goto(stage.url + PAGE);
  expect(await isElsewhere(second)).toBe(true);

  await Promise.all([second.waitForEvent('load'), second.evaluate(() => void holder.takeOver())]);
  expect(await isElsewhere(first)).toBe(true);
  expect(await isElsewhere(second)).toBe(false);

  const write = (page: Page, text: string) =>
    page.evaluate((text) => storage.set('dravik:game', text).catch(({ code }) => code), text);
  expect(await write(second, 'second')).toBeUndefined();
  expect(await write(first, 'first')).toBe(423);
  expect(await first.evaluate(() => storage.get('dravik:game'))).toBe('second');
});

test('the app starts even if the browser does not let it store anything', async () => {
  const page = await stage.open(PAGE);
  await page.addInitScript(() => {
    indexedDB.open = () => {
      throw new DOMException('The operation is insecure.', 'SecurityError');
    };
  });
  await page.goto(stage.url);
  await page.getByRole('button', { name: 'Take a tutorial' }).waitFor();
});
