import type { Page } from 'playwright-core';
import { PRESS_PAUSE } from './pressPause';

/** After the first start of the app, goes on to the offline games and declines the tutorial. */
export async function skipTutorial(page: Page): Promise<void> {
  await page.getByRole('tab', { name: /practice/i }).tap();
  await page.waitForTimeout(PRESS_PAUSE);
  await page.getByRole('button', { name: 'Skip' }).tap();
  // Closing the question makes the browser go back one step. That would cancel a reload, so wait for it.
  await page.waitForFunction(() => history.state === 0);
}
