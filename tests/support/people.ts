import type { Page } from 'playwright-core';
import { PRESS_PAUSE } from './pressPause';

/** A second attempt finds nothing of the first one. */
export const newName = (name: string) => `${name}${Date.now() % 100_000}`;

/** Fills in the form that stands open. */
export async function signUp(page: Page, name: string): Promise<void> {
  await page.getByRole('textbox', { name: 'Username' }).fill(name);
  await page.getByRole('textbox', { name: 'Password' }).fill(`${name}-Pass1`);
  await page.getByRole('textbox', { name: 'Email' }).fill(`${name}@example.org`);
  await page.keyboard.press('Enter');
}

export async function press(page: Page, name: string | RegExp, pause = PRESS_PAUSE): Promise<void> {
  await page.waitForTimeout(pause);
  await page.getByRole('button', { name }).last().tap();
}
