import { monitorEventLoopDelay } from 'node:perf_hooks';
import type { Database } from '../../server/data/database';
import { startTestServer } from '../../server/support/startTestServer';
import { delay } from '../../src/core/utils/PromiseUtils';

const ACCOUNTS = 100_000;
const GAMES = 1_000_000;
const QUESTS = 500_000;

/** Requests for which the server has to read more than one row. */
const REQUESTS: readonly (readonly [path: string, body?: object])[] = [
  ['user/getUser'],
  ['leaders/getPro'],
  ...['1 YEAR', '1 MONTH', '2 WEEK', '1 DAY'].flatMap((period) => [
    ['leaders/getAmateur', { period }] as const,
    ['daily/getLeaders', { period }] as const,
  ]),
  ['daily/recoverCurrentQuestData', { withPenalty: false }],
  ['daily/listQuests'],
  ['stats/games', { uid: 1 }],
  ['stats/rating', { uid: 1 }],
];

/**
 * Measures a server with the data of several years. For each request, prints how long the answer takes, and
 * for how long the server is blocked, in ms. While it is blocked, all games have to wait.
 */
export async function run(): Promise<void> {
  const server = await startTestServer();
  try {
    const token = await server.signUp('Anna');
    fill(server.data.database);
    const eventLoop = monitorEventLoopDelay({ resolution: 1 });
    eventLoop.enable();
    const measure = async (ask: () => unknown) => {
      await delay(20);
      eventLoop.reset();
      const began = performance.now();
      await ask();
      const time = Math.round(performance.now() - began);
      await delay(20);
      return { 'answer after': time, 'server blocked for': Math.round(eventLoop.max / 1e6) };
    };
    // For comparison: how long the server is blocked when it has no requests. On a busy computer, this is
    // more than 0.
    const rows: Record<string, object> = { 'no request': await measure(() => delay(1000)) };
    for (const [path, body = {}] of REQUESTS) {
      rows[`${path} ${JSON.stringify(body)}`] = await measure(async () => {
        const { status, text } = await server.post(path, body, token);
        if (status !== 200) throw new Error(`${path}: ${text}`);
      });
    }
    rows['deletion of old accounts'] = await measure(() => server.data.accounts.eraseEnded());
    console.table(rows);
  } finally {
    await server.close();
  }
}

/** Fills the database with three years of games. A fifth of the users are in the prestige league. */
function fill(database: Database): void {
  const count = (name: string, length: number) =>
    `WITH RECURSIVE ${name} (i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM ${name} WHERE i < ${length})`;
  const year = 365 * 24 * 60 * 60 * 1000;
  const time = `${Date.now() - 3 * year} + ${3 * year} * i`;
  // Multiples of a prime number spread the games evenly among the users.
  const user = (seat: number) => `(i * 7919 + ${seat} * 31) % ${ACCOUNTS} + 1`;
  // This cache is larger than a real server's. With the usual size, filling the database would take minutes.
  database.exec(`
PRAGMA foreign_keys = OFF;
PRAGMA cache_size = -1000000;
BEGIN;
${count('n', ACCOUNTS)} INSERT OR IGNORE INTO users
  (id, username, name_key, email, email_key, password, rating, max_rating, rated_games, created)
  SELECT i, 'Player' || i, 'player' || i, i || '@example.org', i || '@example.org', '',
    i * 7 % 2500, i * 7 % 2500, 30, 0 FROM n;
UPDATE users SET rating = 2100, max_rating = 2100 WHERE id = 1;
${count('n', GAMES)} INSERT INTO games
  (id, created, complete, convention, convention_specials, game_specials, num_players, south, west, north, east)
  SELECT i, ${time} / ${GAMES}, 1, 'Sochi', 4, 1, 3, ${user(0)}, ${user(1)}, 0, ${user(2)} FROM n;
INSERT INTO rounds (game, num, current_bid, trade_highest, trade_reply, tricks, scores)
  SELECT id, 0, '006', '["006","pass",null]', '[null,"whist","pass"]', '[6,4,0]', '[20,-10,-10]' FROM games;
INSERT INTO tasks (id, day, goal, difficulty, round)
  SELECT i, i, 1, 1, '' FROM (${count('n', 1000)} SELECT i FROM n);
${count('n', QUESTS)} INSERT INTO quests (user, task, created, expires, finished, attempts, turns)
  SELECT ${user(0)}, (i - 1) * 1000 / ${QUESTS} + 1, ${time} / ${QUESTS}, 0, 0, '[0,1,2]', '[]' FROM n;
${[0, 1, 2]
  .map(
    (seat) => `
${count('n', GAMES)} INSERT INTO seats (user, game, deals, played, with_others) SELECT ${user(seat)}, i, 10, 10, 1 FROM n;
${count('n', GAMES)} INSERT INTO rating_changes (user, created, delta, reason)
  SELECT ${user(seat)}, ${time} / ${GAMES}, i * 31 % 41 - 20, 'GAME' FROM n;`,
  )
  .join('')}
COMMIT;
PRAGMA cache_size = -2000;
PRAGMA foreign_keys = ON;`);
}
