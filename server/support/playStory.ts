import { setMaxListeners } from 'node:events';
import type { ServerMessage } from '../../src/common/ServerMessage';
import { Convention } from '../../src/core/model/Convention';
import { MT } from '../../src/core/utils/MersenneTwister';
import type { GameRecord, PlayerRecord, SeatRecord } from '../data/PlayersApi';
import { FINISHED_DEAL_PREFIX, type TableParts } from '../data/Tables';
import type { QuestionKind } from '../rooms/answers';
import type { BotQuestion } from '../rooms/botAnswer';
import { KeptTable } from '../rooms/keptTable';
import { simplestAnswer } from '../rooms/simplestAnswer';
import { Table, type TableDependencies } from '../rooms/Table';
import { noRoom } from './noRoom';
import { TestClock } from './TestClock';

// Turn off Node's warning about a possible leak: all questions of a deal listen to the same `AbortSignal`.
setMaxListeners(0);

const NAMES = ['Anna', 'Boris', 'Clara', 'Dora'];

/**
 * Plays a game of the prestige league in which players come and go. Returns what is then saved about each
 * player, by name, or an empty object if the game hasn't been saved.
 *
 * The story is a list of events, for example "Anna goes, 5, Anna comes, game ends". A number lets so many
 * minutes pass. A player who "goes" says goodbye, and one who "disappears" loses the connection. One who
 * "sleeps" stays at the table but does nothing until they "wake". One who "shows up" only takes their seat
 * back from a bot. After the last event, thirteen hours pass in which nobody does anything.
 */
export async function playStory(
  story: string,
  longMissingMargin = 20_000,
  people: readonly string[] = NAMES.slice(0, 3),
): Promise<Readonly<Record<string, SeatRecord>>> {
  const clock = new TestClock();
  const users = NAMES.map((username, index) => ({ id: index + 1, username, rating: 2100 }) as PlayerRecord);
  const asks = new Map<number, ServerMessage & { readonly type: 'ASK' }>();
  const silent = new Set<PlayerRecord>();
  const parts: Record<string, string> = {};
  let record: GameRecord | undefined;
  let isLastDeal = false;

  const tables = {
    save(_: string, changed: TableParts, task?: () => void) {
      Object.assign(parts, changed);
      task?.();
    },
    remove: (_: string, task?: () => void) => task?.(),
    finishedDeals: () =>
      Object.fromEntries(Object.entries(parts).filter(([name]) => name.startsWith(FINISHED_DEAL_PREFIX))),
  };
  const dependencies = {
    clock,
    tables,
    random: new MT(1).randomFloat,
    players: {
      byId: (id: number) => users[id - 1],
      saveGame(game: GameRecord) {
        record = game;
      },
    },
    bots: {
      async think({ kind, vote }: BotQuestion) {
        const { round, actor } = table.deal!;
        return simplestAnswer(round, kind, vote?.player ?? actor);
      },
    },
    isHurried: true,
  } as unknown as TableDependencies;
  const room = {
    ...noRoom,
    send(user: number, message: ServerMessage) {
      if (message.type === 'ASK') asks.set(user, message);
      return true;
    },
    isTooLong: () => isLastDeal,
  };
  const numPlayers = people.length > 3 ? 4 : 3;
  const convention = new Convention({ ...Convention.createDefault('Sochi'), numPlayers, pool: 1000 });
  const rules = {
    convention,
    gameSpecials: 1,
    league: '2',
    pinCode: '',
    longMissingMargin,
    createdBy: 1,
  } as const;
  let table = new Table(rules, dependencies, room);

  const act = ({ id }: PlayerRecord) => {
    const seat = table.seatOf(id);
    if (!seat?.isInRoom) return;
    if (seat.isBotReplaced || !table.deal || table.isGameComplete === false) {
      table.onMessage(id, { type: 'CONFIRM' });
    }
    const ask = asks.get(id);
    asks.delete(id);
    if (!ask || !table.deal) return;
    const kind = ask.data.type.replace('CLIENT_', '') as QuestionKind;
    const data = simplestAnswer(table.deal.round, kind, table.playerOf(seat));
    if (data) table.onMessage(id, { type: 'REPLY', id: ask.id, data });
  };
  /** Lets time pass. Every five seconds, each player who is at the table and awake does what is asked. */
  const pass = async (minutes: number, isOver = () => false) => {
    for (let time = 0; time < minutes * 60 && !isOver(); time += 5) {
      for (const user of users) if (!silent.has(user)) act(user);
      for (let i = 0; i < 3; i++) await new Promise(setImmediate);
      clock.wind(5000);
    }
  };
  const come = (user: PlayerRecord) => {
    table.loadGame();
    table.enter(user);
    table.welcome(user.id);
  };

  for (const name of people) come(users[NAMES.indexOf(name)]!);
  await pass(1);
  for (const event of story.split(', ')) {
    const [name, verb] = event.split(' ');
    const user = users[NAMES.indexOf(name!)]!;
    if (verb === 'goes') table.leave(user.id, true);
    if (verb === 'disappears') table.leave(user.id, false);
    if (verb === 'comes') come(user);
    if (verb === 'shows') table.onMessage(user.id, { type: 'CONFIRM' });
    if (verb === 'sleeps') silent.add(user);
    if (verb === 'wakes') silent.delete(user);
    if (event === 'deal ends') await pass(60, () => table.isGameComplete === false);
    if (event === 'game ends') {
      isLastDeal = true;
      await pass(60, () => table.isGameComplete === true);
    }
    if (event === 'restart') {
      table.dispose();
      table = new Table(rules, dependencies, room);
      table.restore(new KeptTable('', parts, tables as never));
    }
    await pass(Number(event) || (verb === 'goes' ? 0.1 : 0));
  }
  clock.wind(13 * 60 * 60_000);
  return Object.fromEntries((record?.seats ?? []).map((seat) => [NAMES[seat.user - 1], seat]));
}
