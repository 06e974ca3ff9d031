import { type ChildProcess, fork } from 'node:child_process';
import { mkdtempSync, rmSync } from 'node:fs';
import { createServer } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import Libsql from 'libsql';
import type { Page } from 'playwright-core';
import { ScriptedPlayer } from '../../server/support/ScriptedPlayer';
import { Config } from '../../src/common/Config';
import { delay, withTimeout } from '../../src/core/utils/PromiseUtils';
import { startStage } from '../../tests/support/stage';
import { TablePlayer } from '../../tests/support/TablePlayer';

const KILLS = 100;
const TABLES = 20;
/** Maximum of the random part of the pause before each kill, in ms. */
const MAX_UPTIME = 1500;

const root = join(import.meta.dirname, '../..');
const faults: string[] = [];
let finished = 0;

/**
 * Checks that nothing is lost when the server crashes. Kills it a hundred times while people play, one of
 * them in a browser, and looks for anything that they had seen before and that is gone after the restart.
 * Takes about ten minutes.
 */
export async function run(): Promise<void> {
  const folder = mkdtempSync(join(tmpdir(), 'dravik-'));
  const port = await findFreePort();
  const url = `http://127.0.0.1:${port}`;
  let server = await start(port, folder);
  const stage = await startStage('dev', url);
  const tables: TableOfThree[] = [];
  try {
    const page = await stage.open('/dev/?page=match&name=Anna&confirmDelay=IMMEDIATE&pool=1');
    await page.waitForURL(/room=./);
    const room = new URL(page.url()).searchParams.get('room')!;
    for (let i = 0; i < TABLES; i++) {
      const size = i === 0 ? 2 : 3;
      const people = [];
      for (let seat = 0; seat < size; seat++) people.push(await signUp(url, `Player${3 * i + seat}`));
      const table = new TableOfThree(people);
      await table.open(i === 0 ? room : undefined);
      tables.push(table);
    }
    await page.getByRole('button', { name: 'START', exact: true }).last().tap();
    await tables[0]!.start();
    const browser = playInBrowser(page);
    const returns: number[] = [];
    // Vite's proxy would print an error for each connection that breaks when the server is killed.
    console.error = () => {};
    for (let kill = 1; kill <= KILLS; kill++) {
      await delay(MAX_UPTIME * Math.random() + 200);
      server.kill('SIGKILL');
      await delay(100);
      for (const table of tables) table.remember();
      server = await start(port, folder);
      const began = performance.now();
      await Promise.all(tables.map((table) => table.comeBack(kill)));
      await tables[0]!.areAllBack();
      returns.push(performance.now() - began);
    }
    returns.sort((a, b) => a - b);
    const cards = browser.stop();
    server.kill('SIGTERM');
    await new Promise((resolve) => server.once('exit', resolve));
    checkDatabase(folder);
    console.table({
      kills: KILLS,
      'games finished': finished,
      'cards played in the browser': await cards,
      'ms until everybody is back, median': Math.round(returns[KILLS >> 1]!),
      'ms until everybody is back, worst': Math.round(returns.at(-1)!),
      faults: faults.length,
    });
    for (const fault of new Set([
      ...faults,
      ...stage.errors.filter((error) => !/ERR_|WebSocket|50\d/.test(error)),
    ]))
      console.log(fault);
  } finally {
    server.kill('SIGKILL');
    await stage.close();
    rmSync(folder, { recursive: true, force: true });
  }
}

/** What the players at a table have seen when the server is killed. */
interface Memory {
  readonly round: number;
  readonly turns: readonly number[];
  /** A card that is just moving to the table and isn't in `turns` yet. */
  readonly card?: number;
  readonly sheet: readonly string[];
  readonly chat: readonly string[];
}

/**
 * Scripted players who always return to their table. When the game is over, they open a new one, unless the
 * browser plays at the table, too.
 */
class TableOfThree {
  #id = '';
  #memory!: Memory;

  constructor(private readonly people: readonly ScriptedPlayer[]) {}

  async open(room?: string): Promise<void> {
    const [host, ...guests] = this.people as [ScriptedPlayer, ...ScriptedPlayer[]];
    this.#id = room ?? (await host.create({ convention: { pool: 1 }, longMissingMargin: 0 }));
    for (const guest of room ? this.people : guests) await guest.join(this.#id);
    for (const player of this.people) player.confirm();
  }

  async start(): Promise<void> {
    const [host] = this.people as [ScriptedPlayer];
    await host.until(() => host.state.isStarted === true);
  }

  /** Waits until all players are back, including the one in the browser. */
  async areAllBack(): Promise<void> {
    const [host] = this.people as [ScriptedPlayer];
    const areBack = host.until(() => [...host.state.sides.values()].every(({ isInRoom }) => isInRoom));
    await withTimeout(areBack, 30_000).catch(() => faults.push('The browser has not come back'));
  }

  remember(): void {
    const views = this.people.map((player) => this.#look(player));
    // Some players may not have received the last change before the server was killed. So only the view of
    // the player who has seen most is kept.
    this.#memory = views.reduce((a, b) =>
      b.round > a.round ||
      (b.round === a.round &&
        b.turns.length + Number(b.card !== undefined) > a.turns.length + Number(a.card !== undefined))
        ? b
        : a,
    );
  }

  #look({ state, messages }: ScriptedPlayer): Memory {
    const last = messages.findLast(({ type }) => type === 'PUSH');
    const movement = last?.type === 'PUSH' && last.data.type === 'ANIMATION' ? last.data.v : undefined;
    const turns = [...state.round.turns];
    const card = movement?.type === 'CARD_IN' && movement.fromPlayer !== 3 ? movement.card : undefined;
    return {
      round: state.round.round_num ?? -1,
      turns,
      card: card === undefined || turns.includes(card) ? undefined : card,
      sheet: [...state.pool.resultListBySide],
      chat: [...state.chat].filter((line) => line.includes('TEXT')),
    };
  }

  async comeBack(kill: number): Promise<void> {
    await Promise.all(this.people.map((player) => this.#rejoin(player)));
    const [host] = this.people as [ScriptedPlayer];
    const { round, turns, card, sheet, chat } = this.#memory;
    const now = this.#look(host);
    const expect = (isRight: boolean, what: string) => {
      if (!isRight)
        faults.push(`Kill ${kill}: ${what} at ${this.#id}: ${JSON.stringify([this.#memory, now])}`);
    };
    const isBeginning = <T>(part: readonly T[], whole: readonly T[]) =>
      part.every((each, index) => each === whole[index]);
    expect(now.round >= round, 'a deal was lost');
    expect(isBeginning(sheet, now.sheet), 'the sheet has changed');
    expect(
      chat.every((line) => now.chat.includes(line)),
      'the chat has lost lines',
    );
    if (now.round === round) {
      expect(isBeginning(turns, now.turns), 'cards were taken back');
      const next = now.turns[turns.length];
      expect(card === undefined || next === undefined || next === card, 'a card was taken back on its way');
    }
    host.send({ type: 'CHAT', text: `After kill ${kill}` });
    if (host.isGameComplete && this.people.length === 3) {
      finished++;
      await Promise.all(this.people.map((player) => player.leave()));
      await this.open();
    }
  }

  async #rejoin(player: ScriptedPlayer): Promise<void> {
    for (let attempt = 1; ; attempt++) {
      try {
        return await player.join(this.#id, { isReconnect: true });
      } catch (error) {
        if (attempt === 20) {
          faults.push(`${this.#id} was lost: ${(error as Error).message}`);
          return;
        }
        await delay(200);
      }
    }
  }
}

/**
 * Plays in the browser, using only what the screen shows. An alert means that something has gone wrong, so it
 * is reported and ends the play.
 */
function playInBrowser(page: Page) {
  let isOver = false;
  const play = async () => {
    const player = new TablePlayer(page);
    let cards = 0;
    while (!isOver) {
      const alert = page.getByRole('alertdialog');
      if (await alert.isVisible()) {
        faults.push(`The browser shows: ${await alert.first().textContent()}`);
        break;
      }
      const played = await player.act();
      if (played && /^[♠♣♦♥]/.test(played)) cards++;
      await delay(100);
    }
    return cards;
  };
  const end = play();
  return {
    stop: () => {
      isOver = true;
      return end;
    },
  };
}

/** Prints what is in the database, and checks that the ratings of each game were changed exactly once. */
function checkDatabase(folder: string): void {
  const database = new Libsql(join(folder, 'dravik.db'));
  const count = (sql: string) =>
    (database.prepare(`SELECT COUNT(*) AS count FROM ${sql}`).get() as { count: number }).count;
  const rated = count('seats JOIN games ON games.id = game WHERE game_specials % 10 = 1');
  const facts = {
    games: count('games WHERE complete = 1'),
    seats: count('seats'),
    rated,
    changes: count('rating_changes'),
    tables: count('(SELECT DISTINCT id FROM table_parts)'),
  };
  console.log(facts);
  if (facts.seats !== facts.changes) faults.push('Ratings were lost or counted twice');
  database.close();
}

async function start(port: number, folder: string): Promise<ChildProcess> {
  const server = fork(join(root, 'server/index.ts'), {
    execArgv: ['--import', 'tsx'],
    env: { ...process.env, PORT: String(port), DRAVIK_DATA: folder, DRAVIK_APP: '' },
    stdio: ['ignore', 'ignore', 'inherit', 'ipc'],
  });
  while (!(await fetch(`http://127.0.0.1:${port}/config/v/1`).catch(() => undefined))) await delay(50);
  return server;
}

async function signUp(url: string, username: string): Promise<ScriptedPlayer> {
  const post = async (path: string, body: object) =>
    (
      await fetch(`${url}/auth/${path}/`, {
        method: 'POST',
        headers: { 'content-type': 'application/json', [Config.HEADER_DEVICE]: username },
        body: JSON.stringify(body),
      })
    ).text();
  const pass = `${username}-Pass1`;
  await post('signup', { username, pass, email: `${username}@example.org` });
  const { token } = JSON.parse(await post('login', { username, pass })) as { token: string };
  return new ScriptedPlayer({ url, token, thinkingTime: 100 });
}

function findFreePort(): Promise<number> {
  return new Promise((resolve) => {
    const server = createServer().listen(0, '127.0.0.1', () => {
      const { port } = server.address() as { port: number };
      server.close(() => resolve(port));
    });
  });
}
