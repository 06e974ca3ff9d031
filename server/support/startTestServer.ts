import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { delay } from '../../src/core/utils/PromiseUtils';
import type { RoomsInput } from '../rooms/openRooms';
import type { Settings } from '../settings';
import { type RunningServer, startServer } from '../startServer';

export interface TestServer extends RunningServer {
  readonly url: string;
  readonly dataFolder: string;
  /** Sends a request to the data server and returns the answer, even if the server refuses the request. */
  post(path: string, body?: unknown, token?: string): Promise<Answer>;
  /** Creates an account and returns a session token for it. */
  signUp(username: string): Promise<string>;
  /** Stops the server and starts another one with the same data on the same port. */
  restart(): Promise<void>;
}

export interface Answer {
  readonly status: number;
  readonly text: string;
  /** The value of `text`, read as JSON. Throws if it isn't JSON. */
  // biome-ignore lint/suspicious/noExplicitAny: the tests know what they have asked for
  readonly json: any;
}

/** Starts a server with an empty database on a free port. */
export async function startTestServer(
  settings: Partial<Settings> = {},
  table?: RoomsInput['table'],
): Promise<TestServer> {
  const dataFolder = mkdtempSync(join(tmpdir(), 'dravik-'));
  const start = (port: number) =>
    startServer({ port, host: '127.0.0.1', dataFolder, admins: [], ...settings }, table);
  let server = await start(0);
  const url = `http://127.0.0.1:${server.port}`;

  const post = async (path: string, body?: unknown, token = ''): Promise<Answer> => {
    const response = await fetch(`${url}/${path}/`, {
      method: 'POST',
      headers: { 'content-type': 'application/json', cookie: `x-session-id=${token}`, 'x-device-id': 'test' },
      body: typeof body === 'string' ? body : JSON.stringify(body),
    });
    const text = await response.text();
    return {
      status: response.status,
      text,
      get json() {
        return JSON.parse(text);
      },
    };
  };

  return {
    port: server.port,
    get data() {
      return server.data;
    },
    url,
    dataFolder,
    post,
    async signUp(username) {
      const pass = `${username}-Pass1`;
      await post('auth/signup', { username, pass, email: `${username}@example.org` });
      return (await post('auth/login', { username, pass })).json.token;
    },
    async restart() {
      await server.close();
      // Give the clients in this process time to notice that their connections have closed. Otherwise, they
      // would use these connections again.
      await delay(50);
      server = await start(server.port);
    },
    async close() {
      await server.close();
      rmSync(dataFolder, { recursive: true, force: true });
    },
  };
}
