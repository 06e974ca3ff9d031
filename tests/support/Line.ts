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
  const dead = new Set<Socket>();
  const open = new Set<Socket>();
  const ends = new Set<Socket>();
  let state: 'open' | 'cut' | 'hung' = 'open';
  let lag = 0;

  const server = createServer((near) => {
    if (state === 'cut') {
      near.destroy();
      return;
    }
    open.add(near);
    if (state === 'hung') dead.add(near);
    const far = connect(Number(port), hostname);
    ends.add(far);
    far.on('close', () => ends.delete(far));
    for (const [from, to] of [
      [near, far],
      [far, near],
    ] as const) {
      const pass = (action: () => void) => {
        if (dead.has(near)) return;
        if (from === far && lag > 0) setTimeout(() => dead.has(near) || action(), lag);
        else action();
      };
      from.on('data', (data) => pass(() => to.write(data)));
      from.on('close', () => {
        open.delete(near);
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
      for (const socket of open) socket.destroy();
    },
    hang(all = false) {
      if (all) state = 'hung';
      for (const socket of open) dead.add(socket);
    },
    restore() {
      state = 'open';
    },
    delay(ms) {
      lag = ms;
    },
    async close() {
      const closed = new Promise((resolve) => server.close(resolve));
      for (const socket of [...open, ...ends]) socket.destroy();
      await closed;
    },
  };
}
