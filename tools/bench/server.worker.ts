import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { PlayerRecord } from '../../server/data/PlayersApi';
import { startServer } from '../../server/startServer';
import { ScriptedPlayer } from '../../server/support/ScriptedPlayer';

/** Tasks for a process of the benchmark. It either runs a server or plays at the tables of one. */
export type ServerTask =
  | { readonly type: 'SERVE' }
  | { readonly type: 'PLAY'; readonly url: string; readonly tables: number; readonly firstUser: number }
  /** Measures for `seconds` how long the server takes to answer the players. */
  | { readonly type: 'MEASURE'; readonly seconds: number };

export type ServerReport =
  | { readonly type: 'SERVING'; readonly url: string }
  | { readonly type: 'PLAYING' }
  /**
   * The delay of each answer in ms, and how busy the process was: `load` is 1 if it used a whole processor
   * core.
   */
  | { readonly type: 'MEASURED'; readonly delays: readonly number[]; readonly load: number };

const SEATS = 3;
const players: ScriptedPlayer[] = [];
const report = (message: ServerReport) => process.send?.(message);

const userOf = (id: number): PlayerRecord => ({
  id,
  username: `Player ${id}`,
  email: '',
  avatar: null,
  rating: 500,
  maxRating: 500,
  points: 0,
  place: 0,
  ratingChange: 0,
  attendance: 1,
  isAdmin: false,
  bans: [],
});

async function serve(): Promise<void> {
  const dataFolder = mkdtempSync(join(tmpdir(), 'dravik-'));
  process.once('exit', () => rmSync(dataFolder, { recursive: true, force: true }));
  const { port } = await startServer(
    { port: 0, host: '127.0.0.1', dataFolder, admins: [] },
    {
      players: { ofToken: (token) => userOf(Number(token)), idOfToken: Number, byId: userOf, saveGame() {} },
    },
  );
  report({ type: 'SERVING', url: `http://127.0.0.1:${port}` });
}

async function gather(url: string, firstUser: number): Promise<void> {
  const people = Array.from({ length: SEATS }, (_, seat) => {
    const userId = firstUser + seat;
    return new ScriptedPlayer({ url, token: String(userId), userId, thinkingTime: 1000 });
  });
  players.push(...people);
  const [host, ...guests] = people as [ScriptedPlayer, ...ScriptedPlayer[]];
  const table = await host.create({ convention: { pool: 1000 } });
  for (const guest of guests) await guest.join(table);
  for (const player of people) player.confirm();
  await host.until(() => host.state.isStarted === true);
}

process.on('message', async (task: ServerTask) => {
  switch (task.type) {
    case 'SERVE':
      return serve();
    case 'PLAY':
      for (let i = 0; i < task.tables; i++) await gather(task.url, task.firstUser + i * SEATS);
      return report({ type: 'PLAYING' });
    case 'MEASURE': {
      for (const { delays } of players) delays.length = 0;
      const before = process.cpuUsage();
      await new Promise((resolve) => setTimeout(resolve, task.seconds * 1000));
      const { user, system } = process.cpuUsage(before);
      const load = (user + system) / 1e6 / task.seconds;
      report({ type: 'MEASURED', delays: players.flatMap(({ delays }) => delays), load });
    }
  }
});
