import { createServer, Server as HttpServer, type IncomingMessage, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { type Duplex, Readable } from 'node:stream';
import { AppError } from '../src/core/utils/AppError';
import { Allowance } from './Allowance';
import { appHandler, invitationHandler } from './appHandler';
import { appPolicy } from './appPolicy';
import { Connections } from './Connections';
import type { Accounts } from './data/Accounts';
import { Data } from './data/Data';
import { dataHandler } from './data/dataHandler';
import { reportHandler } from './data/reportHandler';
import { resetPage } from './data/resetPage';
import { letAppIn, refuseForeignPages } from './foreignPages';
import { guardAnswers } from './guardAnswers';
import { type Handler, JSON_TYPE, PLAIN, readAddress, send, THIS_MACHINE } from './http';
import * as limits from './limits';
import { ReadingTime } from './ReadingTime';
import { readBody } from './readBody';
import { openRooms, type RoomsInput } from './rooms/openRooms';
import type { Settings } from './settings';
import { countArrival, takeTurn } from './takeTurn';

/** What leads to the rooms; they see the path behind it. */
const ROOMS_PATH = /^\/game(?=\/)/;

/** A connection to one of them. Of other paths the library makes names of machines, and leaves who asks for them unanswered. */
const ROOMS_CONNECTION = /^\/game\/[\w-]+\/[\w-]+\?/;

/** The ways into a room that the app takes. The rooms know others, and leave what they do not know without an answer. */
const ROOMS_REQUEST = /^\/game\/matchmake\/(joinOrCreate\/lobby|create\/match|joinById\/[\w-]+)$/;

export interface RunningServer {
  readonly port: number;
  readonly data: Data;
  close(): Promise<void>;
}

/** Starts the app, the data server and the rooms at one address. */
export async function startServer(settings: Settings, table?: RoomsInput['table']): Promise<RunningServer> {
  const data = new Data(settings);
  const roomsHttp = new HttpServer();
  const { players, tables, reports } = data;
  const rooms = await openRooms({ http: roomsHttp, players, tables, reports, settings, table });
  data.accounts.onSessionEnd = rooms.onSessionEnd;
  const app = settings.address && /^https?:\/\/[^/]+/i.exec(settings.address)?.[0].toLowerCase();
  const handlers: readonly Handler[] = [
    refuseForeignPages(app),
    letAppIn(app),
    roomsHandler(roomsHttp, rooms.lobby, data.accounts),
    dataHandler(data, settings),
    configHandler,
    invitationHandler(settings.address),
    data.avatars.handler,
    resetPage(data.accounts),
    reportHandler(data.reports),
    ...(settings.appFolder ? [appHandler(settings.appFolder, appPolicy(settings))] : []),
  ];

  const times = { requestTimeout: limits.REQUEST_TIME, keepAliveTimeout: limits.IDLE_TIME };
  const server = createServer(times, (request, response) => {
    if (!request.socket.destroyed) void handle(handlers, request, response);
  });
  guardAnswers(server);
  const connections = new Connections();
  const readingTime = new ReadingTime();
  server.on('connection', (socket) => {
    countArrival();
    const address = readAddress({ socket, headers: {} });
    // A proxy has one connection for the requests of many.
    if (address !== THIS_MACHINE) readingTime.measure(socket, address);
  });
  server.on('upgrade', async (request, socket, head) => {
    socket.on('error', () => {});
    try {
      // Who comes first to a long game has it read, and many come at once.
      await takeTurn(request);
    } catch {
      refuseUpgrade(socket);
      return;
    }
    if (socket.destroyed) return;
    const address = readAddress(request);
    const hasRoom = takeRoomsPath(request) && connections.add(socket, address, rooms.findUser(request.url!));
    if (!hasRoom || !roomsHttp.emit('upgrade', request, socket, head)) refuseUpgrade(socket);
    else readingTime.measure(socket, address);
  });
  await new Promise<void>((resolve, reject) => {
    server.once('error', reject);
    server.listen(settings.port, settings.host, resolve);
  });
  roomsHttp.emit('listening');

  return {
    port: (server.address() as AddressInfo).port,
    data,
    async close() {
      // Apps that lose their table come back at once, and would find half a server.
      const closed = new Promise((resolve) => server.close(resolve));
      // To the tables and their people it looks as if the server had been killed: they wait for the next one.
      data.tables.close();
      connections.end();
      await rooms.close();
      server.closeAllConnections();
      await closed;
      await data.close();
    },
  };
}

/** What an app asks first: this address serves players, not developers. */
const configHandler: Handler = async (request, response, path) => {
  if (request.method !== 'GET' || !path.startsWith('/config/v/')) return false;
  await send(response, JSON_TYPE, '{"env":"PROD"}');
  return true;
};

/**
 * The rooms get a request when all of it is there: they would keep any number of pieces. There is one lobby, and who asks for it
 * by its id need not wait until others have come in.
 */
function roomsHandler(rooms: HttpServer, lobby: string, accounts: Accounts): Handler {
  const guests = new Allowance(limits.ENTRIES);
  const users = new Allowance(limits.ENTRIES);
  const entriesOfUser = new Allowance(limits.ENTRIES_OF_USER);
  /** Whoever asks without end keeps out himself, and no players behind the same address. */
  const mayEnter = (address: string, { token }: Options) => {
    const user = accounts.userOf(String(token ?? ''));
    if (user === undefined) return guests.take(address);
    if (!entriesOfUser.take(user)) return false;
    return users.take(address) || entriesOfUser.sumOf(user) <= limits.SURE_ENTRIES;
  };
  return async (request, response) => {
    const { method, url } = request;
    if (!ROOMS_REQUEST.test(url!) || !['POST', 'OPTIONS'].includes(method!)) return false;
    const address = readAddress(request);
    const options = readOptions(await readBody(request, limits.ROOMS_BODY));
    if (address !== THIS_MACHINE && !mayEnter(address, options)) throw new AppError(429, 'Too Many Requests');
    const way = url!.replace(ROOMS_PATH, '').replace('joinOrCreate/lobby', `joinById/${lobby}`);
    // A table that is opened sees no request.
    const body = Buffer.from(JSON.stringify({ ...options, address }));
    rooms.emit('request', Object.assign(Readable.from([body]), { method, url: way }), response);
    return true;
  };
}

interface Options {
  readonly token?: unknown;
}

/** None where there is no record, which the app never sends. */
function readOptions(body: Buffer): Options {
  try {
    return Object(JSON.parse(String(body)));
  } catch {
    return {};
  }
}

/** A proxy may take a server that hangs up without an answer for dead, and keep everybody out for a while. */
function refuseUpgrade(socket: Duplex): void {
  const answer = 'HTTP/1.1 503 Service Unavailable\r\nconnection: close\r\ncontent-length: 0\r\n\r\n';
  socket.end(answer, () => socket.destroy());
}

function takeRoomsPath(request: IncomingMessage): boolean {
  const isForRooms = ROOMS_CONNECTION.test(request.url!);
  if (isForRooms) request.url = request.url!.replace(ROOMS_PATH, '');
  return isForRooms;
}

/** The first handler that knows the path answers. Whatever fails ends this request alone. */
async function handle(handlers: readonly Handler[], request: IncomingMessage, response: ServerResponse) {
  try {
    await takeTurn(request);
    const path = request.url!.replace(/[?#].*/s, '');
    for (const handler of handlers) if (await handler(request, response, path)) return;
    throw new AppError(404, 'Not Found');
  } catch (error) {
    const status = error instanceof AppError ? error.code : 500;
    if (status === 500) console.error(request.method, request.url, error);
    if (response.headersSent) response.destroy();
    else
      void send(response, PLAIN, status === 500 ? 'Internal Server Error' : (error as Error).message, {
        status,
      });
  }
}
