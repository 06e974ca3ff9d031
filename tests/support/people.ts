import type { Page } from 'playwright-core';
import { PRESS_PAUSE } from './pressPause';

/** Makes a name unique, because a repeated test finds the accounts of its first attempt on the server. */
export const newName = (name: string) => `${name}${Date.now() % 100_000}`;

/** Fills in and sends the sign-up form, which has to be open. */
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
