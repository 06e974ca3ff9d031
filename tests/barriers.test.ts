import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import type axe from 'axe-core';
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { onlineStage } from './support/onlineStage';
import type { RoundBench } from './support/RoundBench';
import { devices } from './support/stage';

declare const window: { readonly axe: typeof axe };
declare const bench: RoundBench;

const online = onlineStage();
const script = readFileSync(createRequire(import.meta.url).resolve('axe-core/axe.min.js'), 'utf8');

/** What keeps somebody from using the screen as it stands. */
async function findBarriers(page: Page): Promise<readonly string[]> {
  await page.evaluate(`${script};0`);
  const violations = await page.evaluate(async () => {
    // Browsers themselves let the keyboard scroll a text.
    const rules = { 'scrollable-region-focusable': { enabled: false } };
    // The label of the development page is not the app's.
    return (await window.axe.run({ exclude: '[data-testid=stage]' }, { rules })).violations;
  });
  return violations
    .filter(({ impact }) => impact === 'serious' || impact === 'critical')
    .flatMap(({ id, nodes }) => nodes.map(({ html, failureSummary }) => `${id}: ${html}\n${failureSummary}`));
}

const press = (name: string | RegExp) => async (page: Page) => {
  await page.getByRole('button', { name }).first().tap();
};
const tab = (name: RegExp) => async (page: Page) => {
  await page.getByRole('tab', { name }).tap();
};
const openRecord = async (page: Page) => {
  await page.evaluate(() => bench.context.showRoundLog());
  await page.getByRole('table').waitFor();
};
const DEAL = '/dev/?page=round&language=en&controls=false&level=EASY&isQuick=true';

test.each<[string, string, string | RegExp, ...((page: Page) => Promise<void>)[]]>([
  ['the home screen', '/', 'PRACTICE'],
  ['the way to online play', '/', /./, tab(/online/i)],
  ['the settings', '/dev/?page=settings', /./],
  ['the score sheet', '/dev/?page=pool', /./],
  ['the lobby', '/dev/?page=lobby&language=en', /./],
  ['an account', '/dev/?page=account', /./],
  ['the misère of the day', '/dev/?page=quest', /./],
  ['all controls', '/dev/?page=controls', /./],
  ['bids', `${DEAL}&script=user%20declares`, 'Order'],
  ['the record of a deal', `${DEAL}&script=user%20declares`, 'Order', openRecord],
  ['a whist to be answered', `${DEAL}&script=West%20declares`, 'Order', press('Pass')],
])('nobody is kept from using %s', async (_, path, text, ...steps) => {
  const page = await online.stage.open(path, { ...devices.phone, reducedMotion: 'reduce' });
  await page.getByText(text).or(page.getByLabel(text)).first().waitFor();
  for (const step of steps) await step(page);
  await page.waitForTimeout(2000);
  expect(await findBarriers(page)).toEqual([]);
  await page.context().close();
});
