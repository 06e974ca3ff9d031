import { expect, test } from 'vitest';
import { ScriptedPlayer } from '../server/support/ScriptedPlayer';
import { onlineStage } from './support/onlineStage';
import { TablePlayer } from './support/TablePlayer';

const MINUTE = 60_000;

/** Long waits take a twentieth of their time. */
const clock = {
  now: Date.now,
  after(ms: number, task: () => void) {
    const timer = setTimeout(task, ms < MINUTE ? ms : ms / 20);
    return () => clearTimeout(timer);
  },
};

const online = onlineStage('dev', {}, { clock });

test('a bot plays for who lets the others wait, until he touches the table again', async () => {
  const { server, stage } = online;
  const boris = new ScriptedPlayer({ url: server.url, token: await server.signUp('Boris') });
  const room = await boris.create({ convention: { pool: 20 } });
  const anna = await stage.open(`/dev/?page=match&name=Anna${Date.now() % 100_000}&room=${room}`);
  await boris.until(() => boris.state.sides.size === 2);
  boris.confirm();
  await boris.until(() => boris.state.isStarted === true);
  const isReplaced = () => boris.state.botReplacedUsers !== '[]';
  expect(isReplaced()).toBe(true);

  await anna.getByRole('button', { name: 'CONTINUE' }).tap();
  await boris.until(() => !isReplaced());
  const player = new TablePlayer(anna);
  await expect.poll(() => player.act()).toBeDefined();
  expect(stage.errors).toEqual([]);
});
