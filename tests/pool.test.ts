import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { devices, type Stage, startStage } from './support/stage';

let stage: Stage;

beforeAll(async () => {
  stage = await startStage('dev');
});
afterAll(() => stage.close());

/** The x, y, width and height of a field. The whole score sheet has a width of 640. */
async function placeOf(page: Page, field: string): Promise<number[]> {
  const sheet = (await page.getByTestId('poolContainer').boundingBox())!;
  const { x, y, width, height } = (await page.getByTestId(field).boundingBox())!;
  return [x - sheet.x, y - sheet.y, width, height].map((length) => (length * 640) / sheet.width);
}

test.each([
  [2, { whistCrossS: [0, -52.5, 80, 800], heapN: [425, -52.5, 55, 800] }],
  [3, { poolW: [80, 182.5, 80, 330], whistNextE: [560, 347.5, 80, 250], whistPrevS: [320, 605, 240, 190] }],
  [4, { whistPrevN: [80, -100, 140, 190], whistCrossW: [0, 220, 80, 255], heapS: [225, 440, 190, 80] }],
])('on the score sheet for %i players, the totals are in the right fields', async (players, fields) => {
  const page = await stage.open(`/dev/?page=pool&deals=1&players=${players}`, devices.tablet);
  await page.getByTestId('gamePool').waitFor();
  for (const [field, expected] of Object.entries(fields)) {
    const place = await placeOf(page, field);
    expect(Math.max(...place.map((length, i) => Math.abs(length - expected[i]))), field).toBeLessThan(1);
  }
  await page.context().close();
});

test('the score sheet of a long game opens at the newest totals, and scrolls back to the first ones', async () => {
  const page = await stage.open('/dev/?page=pool&players=4&pool=80&drawer=true', devices.smallPhone);
  await page.getByRole('button', { name: 'Next deal' }).waitFor();
  await page.mouse.move(355, 300);
  await page.mouse.down();
  await page.mouse.move(60, 300, { steps: 8 });
  await page.mouse.up();

  const pool = page.getByTestId('poolW').locator('> *');
  const hidden = () => pool.evaluate((view) => [view.scrollTop, view.scrollHeight - view.clientHeight]);
  await expect.poll(async () => (await hidden())[0]).toBeGreaterThan(20);
  await expect.poll(async () => (await hidden())[0] - (await hidden())[1]).toBeCloseTo(0, 0);

  // Waits until the drawer has stopped moving. The test then touches West's field. The fields of South and
  // North partly lie above it, but must not catch touches beside their own text.
  await (await pool.elementHandle())!.waitForElementState('stable');
  const { x, y, width, height } = (await pool.boundingBox())!;
  const touch = await page.context().newCDPSession(page);
  const move = (type: 'touchStart' | 'touchMove', distance: number) =>
    touch.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: [{ x: x + width / 2, y: y + height / 2 + distance }],
    });
  await expect
    .poll(async () => {
      await move('touchStart', 0);
      for (let distance = 10; distance <= 140; distance += 10) await move('touchMove', distance);
      await touch.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
      return (await hidden())[0];
    })
    .toBe(0);
  expect(stage.errors).toEqual([]);
});
