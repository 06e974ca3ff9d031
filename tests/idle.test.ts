import { expect, test } from 'vitest';
import { ScriptedPlayer } from '../server/support/ScriptedPlayer';
import { onlineStage } from './support/onlineStage';
import { TablePlayer } from './support/TablePlayer';

/** The server's clock in this test: waits of five seconds or more take a twentieth of their time. */
const clock = {
  now: Date.now,
  after(ms: number, task: () => void) {
    const timer = setTimeout(task, ms < 5000 ? ms : ms / 20);
    return () => clearTimeout(timer);
  },
};

const online = onlineStage('dev', {}, { clock, isHurried: true });

test('a bot replaces a player who keeps the others waiting, until the player returns', async () => {
  const { server, stage } = online;
  const boris = new ScriptedPlayer({ url: server.url, token: await server.signUp('Boris') });
  boris.isPlayingOn = false;
  const room = await boris.create({ convention: { pool: 20 } });
  const anna = await stage.open(`/dev/?page=match&name=Anna${Date.now() % 100_000}&room=${room}`);
  await boris.until(() => boris.state.sides.size === 2);
  // Now the app asks whether a bot may take the empty seat. Anna doesn't answer.
  await anna.getByRole('button', { name: 'START' }).tap();
  boris.confirm();
  await boris.until(() => boris.state.isStarted === true);
  const isReplaced = () => boris.state.botReplacedUsers !== '[]';
  expect(isReplaced()).toBe(true);
  // The next deal begins without Anna's consent, and the button for it disappears.
  const next = anna.getByText('New deal');
  await next.waitFor();
  boris.confirm();
  await next.waitFor({ state: 'detached' });

  await anna.getByRole('button', { name: 'CONTINUE' }).tap();
  await boris.until(() => !isReplaced());
  await expect.poll(() => anna.getByRole('alertdialog').count()).toBe(0);
  const player = new TablePlayer(anna);
  await expect.poll(() => player.act()).toBeDefined();
  expect(stage.errors).toEqual([]);
});
