import type { Server as HttpServer } from 'node:http';
import type { Socket } from 'node:net';
import { networkOf, readAddress, THIS_MACHINE } from './http';
import * as limits from './limits';

/** So often is looked at what nobody has taken, in ms. */
const INTERVAL = 100;

const addressOf = (socket: Socket): string => readAddress({ socket, headers: {} });

/** Requests and answers wait in the server's memory until all is sent and taken: nobody asks for more than he takes, and fills it. */
export function guardAnswers(server: HttpServer): void {
  const asking = new OpenSockets();
  server.prependListener('request', (request, response) => {
    const { socket } = request;
    const address = readAddress(request);
    // Browsers and proxies ask again when they have their answer, and tell the length of what they send. Others can ask a
    // thousand times in one piece, or send a body byte by byte, which takes a hundred times as long to read.
    if (asking.has(address, socket) || request.headers['transfer-encoding'] !== undefined) {
      socket.destroy();
      return;
    }
    asking.add(address, socket);
    response.once('close', () => asking.delete(address, socket));
  });

  const sockets = new Set<Socket>();
  const connected = new OpenSockets();
  server.on('connection', (socket) => {
    const address = addressOf(socket);
    sockets.add(socket);
    connected.add(address, socket);
    socket.once('close', () => {
      sockets.delete(socket);
      connected.delete(address, socket);
    });
  });
  // Those to the rooms are counted there, and stay.
  server.on('upgrade', ({ socket }) => connected.delete(addressOf(socket), socket));
  const timer = setInterval(() => endIdle(sockets), INTERVAL);
  server.once('close', () => clearInterval(timer));
}

/** Of too many that a network has open the oldest makes way: nobody keeps out others behind his address. */
class OpenSockets {
  readonly #all = new Map<string, Set<Socket>>();

  has = (address: string, socket: Socket): boolean => this.#all.get(networkOf(address))?.has(socket) === true;

  add(address: string, socket: Socket): void {
    const own = this.#all.get(networkOf(address)) ?? new Set();
    this.#all.set(networkOf(address), own.add(socket));
    const [oldest] = own;
    if (own.size <= limits.OPEN_REQUESTS || address === THIS_MACHINE) return;
    own.delete(oldest!);
    oldest!.destroy();
  }

  delete(address: string, socket: Socket): void {
    const own = this.#all.get(networkOf(address));
    own?.delete(socket);
    if (own?.size === 0) this.#all.delete(networkOf(address));
  }
}

/** Of whoever leaves most untaken the largest end first: others with a slow line still get what they have asked for. */
export function endIdle(sockets: ReadonlySet<Socket>): void {
  let sum = 0;
  for (const { writableLength } of sockets) sum += writableLength;
  if (sum <= limits.UNTAKEN) return;
  const sums = new Map<string, number>();
  const all = [...sockets].map((socket) => {
    const network = networkOf(addressOf(socket));
    sums.set(network, (sums.get(network) ?? 0) + socket.writableLength);
    return { socket, network, length: socket.writableLength };
  });
  all.sort((a, b) => sums.get(b.network)! - sums.get(a.network)! || b.length - a.length);
  for (const { socket, length } of all) {
    sum -= length;
    socket.destroy();
    if (sum <= limits.UNTAKEN / 2) return;
  }
}
