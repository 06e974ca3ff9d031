import type { Server as HttpServer } from 'node:http';
import { Server } from '@colyseus/core';
import { WebSocketTransport } from '@colyseus/ws-transport';
import type { PlayersApi } from '../data/PlayersApi';
import type { Settings } from '../settings';

export interface RoomsInput {
  /** Hands on what comes for the rooms, without the "/game" before it. It listens to no port of its own. */
  readonly http: HttpServer;
  readonly players: PlayersApi;
  readonly settings: Settings;
}

export interface Rooms {
  /** Announces the end to the tables and closes them. */
  close(): Promise<void>;
}

export function openRooms({ http }: RoomsInput): Rooms {
  const server = new Server({
    greet: false,
    gracefullyShutdown: false,
    transport: new WebSocketTransport({ server: http }),
  });
  return { close: () => server.gracefullyShutdown(false) };
}
