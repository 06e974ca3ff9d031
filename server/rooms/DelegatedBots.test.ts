import { afterAll, beforeAll, expect, test } from 'vitest';
import { ScriptedPlayer } from '../support/ScriptedPlayer';
import { startTestServer, type TestServer } from '../support/startTestServer';

let server: TestServer;
let isServerAsked = false;
beforeAll(async () => {
  const think = async () => {
    isServerAsked = true;
    throw new Error('The server has no bots');
  };
  server = await startTestServer({ areBotsDelegated: true }, { bots: { think }, isHurried: true });
});
afterAll(() => server.close());

test("a player's device thinks for the bots of the table", async () => {
  const player = new ScriptedPlayer({ url: server.url, token: await server.signUp('Anna') });
  await player.create({ league: '0' });
  player.confirm();
  await player.until(() => player.isGameComplete);
  expect(isServerAsked).toBe(false);
});
