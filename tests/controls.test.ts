import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { type Stage, startStage } from './support/stage';

let stage: Stage;
let page: Page;

beforeAll(async () => {
  stage = await startStage('dev');
  page = await stage.open('/dev/?page=controls', { viewport: { width: 1280, height: 800 } });
});
afterAll(() => stage.close());

const middle = async (name: string) => {
  const button = page.getByRole('button', { name, exact: true }).first();
  await button.scrollIntoViewIfNeeded();
  const { x, y, width, height } = (await button.boundingBox())!;
  return { x: x + width / 2, y: y + height / 2, width };
};

const nameAt = (x: number, y: number) =>
  page.evaluate(([x, y]) => document.elementFromPoint(x!, y!)?.closest('[role=button]')?.ariaLabel, [x, y]);

test('a card follows the pointer and lands on the table without rendering anything', async () => {
  const count = page.getByText(/\d+ renders/);
  const [before] = (await count.textContent())!.match(/\d+ renders/)!;
  const start = await middle('♥A');
  await page.mouse.move(start.x, start.y);
  await page.mouse.down();
  await page.mouse.move(start.x - 40, start.y - 120, { steps: 10 });
  expect(await middle('♥A')).toMatchObject({ x: start.x - 40, y: start.y - 120 });
  await page.mouse.up();
  await expect.poll(() => middle('♥A')).toMatchObject({ x: start.x - 130, y: start.y - 150 });
  await page.waitForTimeout(1100);
  expect(await count.textContent()).toContain(before);
});

test('dragging a drawer by its button does not press the button', async () => {
  await page.getByRole('button', { name: 'drawer' }).click();
  await expect.poll(async () => (await middle('close')).x).toBeGreaterThan(0);
  const open = await middle('close');
  await page.mouse.move(open.x, open.y);
  await page.mouse.down();
  await page.mouse.move(open.x - 20, open.y, { steps: 4 });
  await page.mouse.up();
  await page.waitForTimeout(400);
  expect(await middle('close')).toEqual(open);
});

test('a small button also reacts to touches beside it, unless another control is there', async () => {
  const info = await middle('Info');
  await page.mouse.click(info.x + info.width / 2 + 10, info.y);
  await expect.poll(() => page.getByTestId('count').textContent()).toBe('1');
  const sheet = await middle('Score sheet');
  expect(await nameAt(sheet.x + sheet.width / 2 - 2, sheet.y)).toBe('Score sheet');
  const cancel = await middle('CANCEL');
  expect(await nameAt(cancel.x + cancel.width / 2 - 2, cancel.y)).toBe('CANCEL');
  expect(stage.errors).toEqual([]);
});
