import { expect, test, vi } from 'vitest';
import type * as limits from '../limits';
import { ScriptedPlayer } from '../support/ScriptedPlayer';
import { startTestServer } from '../support/startTestServer';

vi.mock('../limits', async (load) => ({ ...(await load<typeof limits>()), DEALS_OF_GAME: 2 }));

test('a game ends after the maximum number of deals, even if the pools are not full', async () => {
  const server = await startTestServer({}, { isHurried: true });
  const player = new ScriptedPlayer({ url: server.url, token: await server.signUp('Anna') });
  await player.create({ convention: { pool: 1000 } });
  player.confirm();
  await player.until(() => player.isGameComplete);
  expect(player.state.pool.resultListBySide).toHaveLength(2 * 3);
  await server.close();
});
