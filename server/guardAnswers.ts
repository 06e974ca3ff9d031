import type { EventEmitter } from 'node:events';
import type { Server as HttpServer } from 'node:http';
import type { Socket } from 'node:net';
import { networkOf, readAddress, THIS_MACHINE } from './http';
import * as limits from './limits';

/** So often is looked at what nobody has taken, in ms. */
const INTERVAL = 100;

/** Requests and answers wait in the server's memory until all is sent and taken: nobody asks for more than he takes, and fills it. */
export function guardAnswers(server: HttpServer): void {
  const answering = new WeakSet<Socket>();
  const mayAsk = countOpen();
  server.prependListener('request', (request, response) => {
    const { socket } = request;
    // Browsers and proxies ask again when they have their answer. Others can ask a thousand times in one piece.
    if (answering.has(socket) || !mayAsk(readAddress(request), response)) {
      socket.destroy();
      return;
    }
    answering.add(socket);
    response.once('close', () => answering.delete(socket));
  });

  const sockets = new Set<Socket>();
  const mayConnect = countOpen();
  server.on('connection', (socket) => {
    if (!mayConnect(readAddress({ socket, headers: {} }), socket)) {
      socket.destroy();
      return;
    }
    sockets.add(socket);
    socket.once('close', () => sockets.delete(socket));
  });
  const timer = setInterval(() => endIdle(sockets), INTERVAL);
  server.once('close', () => clearInterval(timer));
}

/** Tells whether the network of an address may have one more open than it has. */
function countOpen(): (address: string, thing: EventEmitter) => boolean {
  const counts = new Map<string, number>();
  return (address, thing) => {
    const network = networkOf(address);
    const count = counts.get(network) ?? 0;
    if (count >= limits.OPEN_REQUESTS && network !== THIS_MACHINE) return false;
    counts.set(network, count + 1);
    thing.once('close', () => {
      const left = counts.get(network)! - 1;
      if (left > 0) counts.set(network, left);
      else counts.delete(network);
    });
    return true;
  };
}

function endIdle(sockets: ReadonlySet<Socket>): void {
  let sum = 0;
  for (const { writableLength } of sockets) sum += writableLength;
  if (sum <= limits.UNTAKEN) return;
  for (const socket of [...sockets].sort((a, b) => b.writableLength - a.writableLength)) {
    sum -= socket.writableLength;
    socket.destroy();
    if (sum <= limits.UNTAKEN / 2) return;
  }
}
