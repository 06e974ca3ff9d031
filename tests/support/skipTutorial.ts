import type { Page } from 'playwright-core';
import { PRESS_PAUSE } from './pressPause';

/** From the first start of the app into its menu, at a person's pace. */
export async function skipTutorial(page: Page): Promise<void> {
  await page.getByRole('tab', { name: /practice/i }).tap();
  await page.waitForTimeout(PRESS_PAUSE);
  await page.getByRole('button', { name: 'Skip' }).tap();
}
