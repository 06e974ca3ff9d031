import { expect, test } from 'vitest';
import { ScriptedPlayer } from '../server/support/ScriptedPlayer';
import { onlineStage } from './support/onlineStage';
import { newName, press, signUp } from './support/people';

const online = onlineStage('built');

test.each([
  ['at the table', 'another user'],
  ['while the app is closed', 'another user'],
  ['while the app is closed', 'the same user'],
])('a session ends %s, and %s signs in: only the owner of the seat gets it back', async (moment, who) => {
  const { url, post, signUp: makeAccount } = online.server;
  const host = new ScriptedPlayer({ url, token: await makeAccount(newName('Host')) });
  await host.create();
  const page = await online.stage.open(`/join/${host.room.id}`);
  const request = page.waitForRequest(/user\/getUser/);
  const anna = newName('Anna');
  await signUp(page, anna);
  const token = (await request).headers()['x-session-id'];
  await press(page, /^start$/i);
  await press(page, /^start$/i);
  host.confirm();
  await host.until(() => host.state.isStarted === true);

  if (moment !== 'at the table') await page.goto('about:blank');
  await post('auth/logout', { token });
  if (moment !== 'at the table') await page.goto(online.stage.url);
  await page.getByText(/^You were signed out/).waitFor();
  if (who === 'the same user') {
    await page.getByRole('textbox', { name: 'Username' }).fill(anna);
    await page.getByRole('textbox', { name: 'Password' }).fill(`${anna}-Pass1`);
    await page.keyboard.press('Enter');
    await host.until(() => [...host.state.sides.values()].every(({ isInRoom }) => isInRoom));
  } else {
    await press(page, /^Don't have an account/);
    await signUp(page, newName('Boris'));
    await page.getByRole('article').filter({ hasText: anna }).waitFor();
    expect(host.state.sides.size).toBe(2);
  }
  await host.leave();
});
