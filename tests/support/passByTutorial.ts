import type { Page } from 'playwright-core';
import { PACE } from './pace';

/** From the first start of the app into its menu, at a person's pace. */
export async function passByTutorial(page: Page): Promise<void> {
  await page.getByRole('tab', { name: /practice/i }).tap();
  await page.waitForTimeout(PACE);
  await page.getByRole('button', { name: 'Skip' }).tap();
}
