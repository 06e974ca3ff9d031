import { afterAll, beforeAll, expect, test } from 'vitest';
import { type Stage, startStage } from './support/stage';

let stage: Stage;
beforeAll(async () => {
  stage = await startStage('built');
});
afterAll(() => stage.close());

test('once opened, the app starts and plays without a connection', async () => {
  const first = await stage.open('/');
  const context = first.context();
  await first.getByRole('button', { name: 'Start game' }).waitFor();
  await first.evaluate(async () => void (await navigator.serviceWorker.ready));
  await first.close();
  await stage.disconnect();

  const page = await context.newPage();
  await page.goto(stage.url);
  await page.getByRole('button', { name: 'Start game' }).tap();
  await page.getByRole('dialog').getByRole('button', { name: /^Pass/ }).tap();
  // The talon is opened, or all-pass play begins: a bot has answered.
  await page.getByRole('button', { name: 'CONTINUE' }).waitFor();
  const pictures = await page.evaluate(() =>
    [...document.images].filter((image) => image.complete && image.naturalWidth === 0).map(({ src }) => src),
  );
  expect([pictures, stage.errors]).toEqual([[], []]);
});
