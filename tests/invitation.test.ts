import { expect, test } from 'vitest';
import { ScriptedPlayer } from '../server/support/ScriptedPlayer';
import { onlineStage } from './support/onlineStage';
import { newName, press, signUp } from './support/people';
import { PRESS_PAUSE } from './support/pressPause';
import { devices } from './support/stage';
import { TablePlayer } from './support/TablePlayer';

const online = onlineStage('built');

async function openTable(name: string, pinCode?: string): Promise<ScriptedPlayer> {
  const { url, signUp } = online.server;
  const host = new ScriptedPlayer({ url, token: await signUp(newName(name)) });
  await host.create({ pinCode });
  return host;
}

test('a friend joins a private table by its link, even after closing the invitation', async () => {
  const anna = await online.stage.open('/', {
    ...devices.phone,
    permissions: ['clipboard-read', 'clipboard-write'],
  });
  await anna.getByRole('tab', { name: /online/i }).tap();
  await press(anna, 'Skip');
  await anna.waitForTimeout(PRESS_PAUSE);
  await anna.getByTestId('BUTTON_CREATE_TABLE').tap();
  await anna.getByRole('switch', { name: /private/i }).tap();
  await press(anna, 'Create game');
  const name = newName('Anna');
  await signUp(anna, name);
  await press(anna, 'Invite');
  await anna.getByText('The invitation is copied.').waitFor();
  const text = await anna.evaluate(() => navigator.clipboard.readText());
  const link = new URL(/http\S+/.exec(text)![0]);
  expect(text).toContain(`PIN: ${link.searchParams.get('pin')}`);

  const boris = await online.stage.open(link.pathname + link.search);
  await boris.getByText(`${name} invites you`).waitFor();
  await press(boris, 'Close');
  // Boris now finds the table in the list and takes a seat there.
  await press(boris, /Enter/);
  await signUp(boris, newName('Boris'));
  await anna.getByText('Boris').filter({ visible: true }).waitFor();

  // A user who is signed in needs only two taps between the invitation link and the cards.
  const last = await openTable('Last', '0123');
  await boris.goto(`${online.stage.url}/join/${last.room.id}?pin=0123`);
  await press(boris, /^start$/i);
  await press(boris, /^start$/i);
  last.confirm();
  await expect.poll(async () => (await new TablePlayer(boris).hand()).length).toBe(10);
});

test('a link to another table asks before a game is left, and a wrong PIN code can be corrected', async () => {
  const host = await openTable('Host');
  const page = await online.stage.open(`/join/${host.room.id}`);
  await signUp(page, newName('Guest'));
  await press(page, /^start$/i);
  await press(page, /^start$/i);
  host.confirm();
  await host.until(() => host.state.isStarted === true);
  const isKeptOffline = () => navigator.serviceWorker.getRegistration().then((worker) => !!worker?.active);
  await expect
    .poll(() => page.evaluate(isKeptOffline), {
      message: 'the app is stored for offline use, although the user has not seen the home screen',
    })
    .toBe(true);

  const other = await openTable('Other', '0123');
  const question = page.getByRole('alertdialog', { name: 'Your game is still on' });
  await page.evaluate((room) => void (location.hash = `#matches/${room}`), other.room.id);
  await question.waitFor();
  await press(page, 'Stay');
  await question.waitFor({ state: 'detached' });
  expect([...host.state.sides.values()].filter(({ isInRoom }) => isInRoom)).toHaveLength(2);

  await page.goto(`${online.stage.url}/join/${other.room.id}`);
  await question.waitFor();
  await press(page, 'Stay');
  await host.until(() => [...host.state.sides.values()].filter(({ isInRoom }) => isInRoom).length === 2);

  await page.goto(`${online.stage.url}/join/${other.room.id}`);
  await question.waitFor();
  await press(page, 'Leave the table');
  // The last text field is the current one. The field of an earlier question may still be disappearing.
  const code = page.getByRole('textbox', { name: 'Private table' }).last();
  await code.fill('9999');
  await press(page, 'OK');
  await page.getByText('PIN code is incorrect').waitFor();
  await expect.poll(() => code.evaluate((field) => field === document.activeElement)).toBe(true);
  await code.fill('0123');
  await press(page, 'OK');
  await other.until(() => other.state.sides.size === 2);
});

test.each(['#type=DQ_READY_LOCAL', '?matches/gone'])(
  'the link "/%s" is removed from the address, so that a reload does not follow it again',
  async (link) => {
    const page = await online.stage.open(`/${link}`);
    await expect.poll(() => page.url()).toBe(`${online.stage.url}/`);
  },
);
