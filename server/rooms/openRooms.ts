import { randomInt } from 'node:crypto';
import { setMaxListeners } from 'node:events';
import type { Server as HttpServer } from 'node:http';
import { LocalPresence, Server } from '@colyseus/core';
import { WebSocketTransport } from '@colyseus/ws-transport';
import { setTiming } from '../../src/core/utils/AnalyticsUtils';
import type { PlayersApi } from '../data/PlayersApi';
import * as limits from '../limits';
import type { Settings } from '../settings';
import { BotPool } from './BotPool';
import { systemClock } from './Clock';
import { LobbyRoom } from './LobbyRoom';
import { MatchRoom } from './MatchRoom';
import { RoomsPresence } from './RoomsPresence';
import type { TableDependencies } from './Table';

export interface RoomsInput {
  /** Hands on what comes for the rooms, without the "/game" before it. It listens to no port of its own. */
  readonly http: HttpServer;
  readonly players: PlayersApi;
  readonly settings: Settings;
  /** A test may hold time, chance and the bots of the tables in its hands. */
  readonly table?: Partial<TableDependencies>;
}

export interface Rooms {
  /** Ends the connections of a user that have no session any more. */
  onSessionEnd(user: number): void;
  /** Announces the end to the tables and closes them. */
  close(): Promise<void>;
}

/** So often is a connection tried, in ms. Each time wakes the radio of a phone; at a table the players are asked besides. */
const PING_INTERVAL = 20_000;

export function openRooms({ http, players, settings, table = {} }: RoomsInput): Rooms {
  const presence = new LocalPresence();
  const server = new Server({
    presence,
    greet: false,
    gracefullyShutdown: false,
    transport: new WebSocketTransport({
      server: http,
      maxPayload: limits.MESSAGE,
      pingInterval: PING_INTERVAL,
    }),
  });
  // A deal's questions all hear the same signal, of which Node would warn.
  setMaxListeners(0);
  // The engine times its questions for the app's statistics.
  setTiming((operation) => operation);
  const bots = new BotPool();
  const dependencies: TableDependencies = {
    players,
    bots,
    clock: systemClock,
    random: systemRandom,
    areBotsDelegated: settings.areBotsDelegated === true,
    isHurried: false,
    ...table,
  };
  server.define('lobby', LobbyRoom, dependencies);
  server.define('match', MatchRoom, { dependencies });
  const rooms = new RoomsPresence(presence);
  return {
    onSessionEnd: (user) => rooms.announceSessionEnd(user),
    async close() {
      rooms.announceRestart();
      await server.gracefullyShutdown(false);
      await bots.close();
    },
  };
}

/** From the system's entropy: what the language's own generator brings next can be foretold. */
const systemRandom = () => randomInt(2 ** 47) / 2 ** 47;
