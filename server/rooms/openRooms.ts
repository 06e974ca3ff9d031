import { randomInt } from 'node:crypto';
import { setMaxListeners } from 'node:events';
import type { Server as HttpServer } from 'node:http';
import { LocalPresence, matchMaker, Server } from '@colyseus/core';
import { WebSocketTransport } from '@colyseus/ws-transport';
import { setTiming } from '../../src/core/utils/AnalyticsUtils';
import type { PlayersApi } from '../data/PlayersApi';
import type { Reports } from '../data/Reports';
import type { TableParts, Tables } from '../data/Tables';
import * as limits from '../limits';
import type { Settings } from '../settings';
import { BotPool } from './BotPool';
import { systemClock } from './Clock';
import { findUser } from './guardRoom';
import { KeptTable } from './keptTable';
import { LobbyRoom } from './LobbyRoom';
import { MatchRoom } from './MatchRoom';
import { OpenTables } from './OpenTables';
import { RoomsPresence } from './RoomsPresence';
import type { TableDependencies } from './Table';

export interface RoomsInput {
  /** Hands on what comes for the rooms, without the "/game" before it. It listens to no port of its own. */
  readonly http: HttpServer;
  readonly players: PlayersApi;
  readonly tables: Tables;
  readonly reports: Reports;
  readonly settings: Settings;
  /** A test may hold time, chance and the bots of the tables in its hands. */
  readonly table?: Partial<TableDependencies>;
}

export interface Rooms {
  /** The id of the one lobby. */
  readonly lobby: string;
  /** Who wants to come in by this address of a connection; nobody for a guest. */
  findUser(url: string): number | undefined;
  /** Ends the connections of a user that have no session any more. */
  onSessionEnd(user: number): void;
  close(): Promise<void>;
}

/** So often is a connection tried, in ms. Each time wakes the radio of a phone; at a table the players are asked besides. */
const PING_INTERVAL = 20_000;

/** Done when the tables of the server before this one stand again. */
export async function openRooms(input: RoomsInput): Promise<Rooms> {
  const { http, players, tables, reports, settings, table = {} } = input;
  const presence = new LocalPresence();
  const transport = {
    server: http,
    maxPayload: limits.MESSAGE,
    maxFragments: limits.PIECES,
    pingInterval: PING_INTERVAL,
  };
  const server = new Server({
    presence,
    greet: false,
    gracefullyShutdown: false,
    transport: new WebSocketTransport(transport),
  });
  // A deal's questions all hear the same signal, of which Node would warn.
  setMaxListeners(0);
  // The engine times its questions for the app's statistics.
  setTiming((operation) => operation);
  const bots = new BotPool();
  const dependencies: TableDependencies = {
    players,
    tables,
    reports,
    bots,
    clock: systemClock,
    random: systemRandom,
    areBotsDelegated: settings.areBotsDelegated === true,
    isHurried: false,
    ...table,
  };
  server.define('lobby', LobbyRoom, dependencies);
  server.define('match', MatchRoom, { dependencies, openTables: new OpenTables() });
  await Promise.all([...tables.list()].map(([id, parts]) => openTable(id, parts, tables)));
  const { roomId: lobby } = await matchMaker.createRoom('lobby', {});
  const rooms = new RoomsPresence(presence);
  return {
    lobby,
    findUser: (url) => findUser(url, players),
    onSessionEnd: (user) => rooms.announceSessionEnd(user),
    async close() {
      await server.gracefullyShutdown(false);
      await bots.close();
    },
  };
}

/** One that cannot be read stays where it is, for a server that can. */
async function openTable(id: string, parts: TableParts, tables: Tables): Promise<void> {
  try {
    await matchMaker.createRoom('match', { kept: new KeptTable(id, parts, tables) });
  } catch (error) {
    console.error(`The table ${id} cannot be read and is put aside`, error);
  }
}

/** From the system's entropy: what the language's own generator brings next can be foretold. */
const systemRandom = () => randomInt(2 ** 47) / 2 ** 47;
