import { type AddressInfo, connect, createServer, type Socket } from 'node:net';

/** The line between a browser and a server, which can be disturbed at will. */
export interface Line {
  readonly url: string;
  /** Breaks all connections, and refuses new ones until `restore`. */
  cut(): void;
  /** Whatever is connected now stays so, but nothing ever comes through again. With `all` that goes for new connections, too. */
  hang(all?: boolean): void;
  /** New connections work again. */
  restore(): void;
  /** Everything the server says comes so many ms later. */
  delay(ms: number): void;
  close(): Promise<void>;
}

export async function layLine(url: string): Promise<Line> {
  const { hostname, port } = new URL(url);
  const silenced = new Set<Socket>();
  const clients = new Set<Socket>();
  const targets = new Set<Socket>();
  let state: 'open' | 'cut' | 'hung' = 'open';
  let lag = 0;

  const server = createServer((client) => {
    if (state === 'cut') {
      client.destroy();
      return;
    }
    clients.add(client);
    if (state === 'hung') silenced.add(client);
    const target = connect(Number(port), hostname);
    targets.add(target);
    target.on('close', () => targets.delete(target));
    for (const [from, to] of [
      [client, target],
      [target, client],
    ] as const) {
      const pass = (action: () => void) => {
        if (silenced.has(client)) return;
        if (from === target && lag > 0) setTimeout(() => silenced.has(client) || action(), lag);
        else action();
      };
      from.on('data', (data) => pass(() => to.write(data)));
      from.on('close', () => {
        clients.delete(client);
        pass(() => to.destroy());
      });
      from.on('error', () => from.destroy());
    }
  });
  await new Promise<void>((resolve) => void server.listen(0, 'localhost', resolve));
  // A program that ends after a failure need not close it first.
  server.unref();

  return {
    url: `http://localhost:${(server.address() as AddressInfo).port}`,
    cut() {
      state = 'cut';
      for (const socket of clients) socket.destroy();
    },
    hang(all = false) {
      if (all) state = 'hung';
      for (const socket of clients) silenced.add(socket);
    },
    restore() {
      state = 'open';
    },
    delay(ms) {
      lag = ms;
    },
    async close() {
      const closed = new Promise((resolve) => server.close(resolve));
      for (const socket of [...clients, ...targets]) socket.destroy();
      await closed;
    },
  };
}
