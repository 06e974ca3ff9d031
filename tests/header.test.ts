import { afterAll, beforeAll, expect, test } from 'vitest';
import { devices, type Stage, startStage } from './support/stage';

let stage: Stage;
beforeAll(async () => {
  stage = await startStage('dev');
});
afterAll(() => stage.close());

test('after the bidding, the header shows contracts and tricks, and the scores as long as it is touched', async () => {
  const options = 'language=en&controls=false&level=EASY&confirmDelay=IMMEDIATE&isQuick=true&script=pass';
  const page = await stage.open(`/dev/?page=round&${options}`, devices.phone);
  const seat = page.getByRole('group', { name: /^You/ });
  await page.getByRole('button', { name: 'Pass' }).tap({ timeout: 30_000 });
  await seat.waitFor();
  const name = () => seat.getAttribute('aria-label');
  expect(await name()).toBe('You, Pass, 0');

  await expect.poll(async () => (await seat.boundingBox())!.y).toBe(60);
  const { x, y } = (await seat.boundingBox())!;
  await page.mouse.move(x + 10, y + 20);
  await page.mouse.down();
  await expect.poll(name).toBe('You, 0');
  await page.mouse.move(x, 500, { steps: 5 });
  expect(await name()).toBe('You, 0');
  await page.mouse.up();
  await expect.poll(name).toBe('You, Pass, 0');
  expect(stage.errors).toEqual([]);
});
