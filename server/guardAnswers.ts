import type { Server as HttpServer } from 'node:http';
import type { Socket } from 'node:net';
import * as limits from './limits';

/** So often is looked at what nobody has taken, in ms. */
const INTERVAL = 1000;

/** Answers wait in the server's memory until they are taken: nobody asks for more than he takes, and fills it. */
export function guardAnswers(server: HttpServer): void {
  const answering = new WeakSet<Socket>();
  server.prependListener('request', ({ socket }, response) => {
    // Browsers and proxies ask again when they have their answer. Others can ask a thousand times in one piece.
    if (answering.has(socket)) {
      socket.destroy();
      return;
    }
    answering.add(socket);
    response.once('close', () => answering.delete(socket));
  });

  const sockets = new Set<Socket>();
  server.on('connection', (socket) => {
    sockets.add(socket);
    socket.once('close', () => sockets.delete(socket));
  });
  const timer = setInterval(() => endIdle(sockets), INTERVAL);
  server.once('close', () => clearInterval(timer));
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
