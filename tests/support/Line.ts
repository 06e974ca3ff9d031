import { type AddressInfo, connect, createServer, type Socket } from 'node:net';

/** A connection between a browser and a server that a test can disturb. */
export interface Line {
  readonly url: string;
  /** Closes all connections and refuses new ones until `restore` is called. */
  cut(): void;
  /**
   * Makes all open connections silent: they stay open, but nothing will ever pass through them again. With
   * `all`, the same happens to new connections until `restore` is called.
   */
  hang(all?: boolean): void;
  /** Lets new connections work again. */
  restore(): void;
  /** Delays whatever the server sends from now on, in ms. */
  delay(ms: number): void;
  close(): Promise<void>;
}

/**
 * Starts a proxy in front of the server at `url`. The browser has to use the `url` of the returned object.
 */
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
  // Lets a program end after an error even if it hasn't closed this server.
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
