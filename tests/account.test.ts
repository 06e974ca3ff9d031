import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { onlineStage } from './support/onlineStage';
import { PRESS_PAUSE } from './support/pressPause';

const online = onlineStage();
let page: Page;

const tap = async (name: string | RegExp) => {
  await page.waitForTimeout(PRESS_PAUSE);
  await page.getByRole('button', { name }).last().tap();
};
const write = async (fields: Readonly<Record<string, string>>) => {
  for (const [name, text] of Object.entries(fields)) await page.getByLabel(name, { exact: true }).fill(text);
};

test('a user signs up, logs out and in again, and deletes the account', async () => {
  const name = `Anna${Date.now() % 100_000}`;
  const email = `${name}@example.org`;
  page = await online.stage.open('/dev/?page=account&language=en');
  await tap('Log in');
  await write({ Username: ` ${name}`, Password: 'secret', Email: email });
  await page.keyboard.press('Enter');
  await page.getByText('Games: 0').waitFor();
  // Earlier versions stored the session in this cookie. Another page of the site may have set one of its own,
  // which must not sign the user out.
  await page.evaluate(() => {
    // biome-ignore lint/suspicious/noDocumentCookie: the other page would do the same
    document.cookie = 'x-session-id=foreign; Path=/';
  });
  await page.reload();
  await page.getByText('Games: 0').waitFor();

  await tap('Log out');
  await tap('Log in');
  await tap(/^Have an account/);
  await write({ Username: name, Password: 'forgotten' });
  await tap('LOGIN');
  await page.getByText('Username or password is incorrect').waitFor();
  await write({ Password: 'secret' });
  await tap('LOGIN');
  await page.getByText('Games: 0').waitFor();

  await tap(name);
  await page.getByText(email).waitFor();
  await tap('Delete profile');
  await tap('CONTINUE');
  await page.getByText('Account deletion confirmed').first().waitFor();
  await expect.poll(() => page.evaluate(() => document.cookie)).toBe('');
});
