import type { Page } from 'playwright-core';
import { beforeAll, expect, test } from 'vitest';
import { onlineStage } from './support/onlineStage';
import { PRESS_PAUSE } from './support/pressPause';

const online = onlineStage('built');
let page: Page;
/** What to answer instead of the server: an error status, nothing or half an answer. */
let fault: number | 'none' | 'half' | undefined;

const tap = async (name: string | RegExp) => {
  await page.waitForTimeout(PRESS_PAUSE);
  await page.getByRole('button', { name }).last().tap();
};
const close = async () => {
  await page.waitForTimeout(PRESS_PAUSE);
  await page.goBack();
};
const write = (label: string, text: string) => page.getByRole('textbox', { name: label }).fill(text);
/** Waits until the newest window contains this text. */
const waitForText = (text: string | RegExp) =>
  page.getByText(text).filter({ visible: true }).last().waitFor();

beforeAll(async () => {
  page = await online.stage.open('/');
  page.setDefaultTimeout(10_000);
  await page.route(/\/(user|leaders|stats|changelog)\/\w+\/$/, (route) => {
    if (fault === undefined) return route.fallback();
    if (fault === 'none') return route.abort();
    if (fault === 'half') return route.fulfill({ body: '[{"id":' });
    return route.fulfill({ status: fault, body: '{"error":"no"}' });
  });
  await page.getByRole('tab', { name: /online/i }).tap();
  await tap('Skip');
  await tap('Log in');
  await write('Username', 'Семён');
  await write('Password', 'secret');
  await write('Email', 'a@example.org');
  await page.keyboard.press('Enter');
  await waitForText('Games: 0');
  await page.getByRole('button', { name: "What's new" }).waitFor();
});

async function checkScreens(leaders: string, statistics: string): Promise<void> {
  await tap('Leaderboard');
  await waitForText(leaders);
  await close();
  await tap('Семён');
  await tap(/^LAST ONLINE GAMES/);
  await waitForText(statistics);
  await close();
}

const FAILURE = 'Could not load data, please try again later';

test.each([408, 429, 500, 502, 503, 'none', 'half'] as const)(
  'the answer "%s" is shown as an error, and the user stays signed in',
  async (answer) => {
    fault = answer;
    await checkScreens(FAILURE, FAILURE);
    await tap("What's new");
    await waitForText(FAILURE);
    await close();
    fault = undefined;
    await checkScreens('No data for this period', 'Games by players');
  },
);

test('news that could not be loaded still counts as unread', async () => {
  await tap("What's new");
  await waitForText(/ 202\d/);
  await close();
});

test.each([401, 403])(
  'after the answer %i, the user is asked to sign in again, and told why',
  async (answer) => {
    fault = answer;
    await tap('Семён');
    await waitForText(/^You were signed out/);
    fault = undefined;
    await write('Password', 'secret');
    await tap(/^login$/i);
    await waitForText('Login success');
    await waitForText(/^LAST ONLINE GAMES/);
    await close();
    await waitForText('Games: 0');
    await expect.poll(() => page.getByText(/^You were signed out/).count()).toBe(0);
  },
);
