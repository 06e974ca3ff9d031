import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { afterAll, beforeAll, expect, test } from 'vitest';
import * as StateUtils from '../../src/core/utils/StateUtils';
import * as SavedGame from '../../src/modules/game/SavedGame';
import { ReportData } from '../../src/modules/persistence/data/ReportData';
import { ScriptedPlayer } from '../support/ScriptedPlayer';
import { startTestServer, type TestServer } from '../support/startTestServer';
import { botAnswer } from './botAnswer';

let server: TestServer;
beforeAll(async () => {
  server = await startTestServer({}, { bots: { think: botAnswer }, isHurried: true });
});
afterAll(() => server.close());

test('a report from a table contains the player, the rules and the deal, even after the deal has ended', async () => {
  const player = new ScriptedPlayer({ url: server.url, token: await server.signUp('Anna') });
  player.isPlayingOn = false;
  const id = await player.create({ convention: { pool: 20 }, league: '0' });
  player.confirm();
  const folder = join(server.dataFolder, 'reports');
  const report = async (description: string) => {
    const isKept = (text: string) => text.includes(description);
    const read = () => {
      try {
        return readdirSync(folder)
          .map((name) => readFileSync(join(folder, name), 'utf8'))
          .find(isKept);
      } catch {
        return undefined;
      }
    };
    player.send({ type: 'REPORT', description });
    await expect.poll(read).toBeDefined();
    const { game, ...rest } = ReportData.parse(read()!);
    return {
      ...rest,
      deal: StateUtils.deserialize(game.round!, SavedGame.rulesOf(game, player.round.convention)),
    };
  };

  await player.until(() => player.state.isStarted === true);
  const first = await report('The sevens are missing');
  expect(first).toMatchObject({
    player: { username: 'Anna' },
    table: { id, league: '0' },
    deal: { isDummy: false },
  });
  expect(first.deal.convention.pool).toBe(20);

  await player.until(() => player.state.pool.isGameComplete === 0);
  expect((await report('The score is wrong')).deal.phase).toBe(1000);
});
