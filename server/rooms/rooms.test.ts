import { afterAll, beforeAll, expect, test } from 'vitest';
import { ScriptedPlayer } from '../support/ScriptedPlayer';
import { startTestServer, type TestServer } from '../support/startTestServer';
import { botAnswer } from './botAnswer';

let server: TestServer;
beforeAll(async () => {
  server = await startTestServer({}, { bots: { think: botAnswer }, isHurried: true });
});
afterAll(() => server.close());

const signUp = async (name: string) =>
  new ScriptedPlayer({ url: server.url, token: await server.signUp(name) });

test('two people and a bot play a game to its end', async () => {
  const [anna, boris] = [await signUp('Anna'), await signUp('Boris')];
  const table = await anna.create({ league: '0' });
  await boris.join(table);
  await anna.until(() => anna.state.sides.size === 2);
  anna.confirm();
  boris.confirm();
  await boris.until(() => boris.isGameComplete);
  expect(boris.state.pool.resultListBySide.length).toBeGreaterThan(0);
});
