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
  /** Calls a route of the data server as the app does. A failure is an answer too. */
  post(path: string, body?: unknown, token?: string): Promise<Answer>;
  /** Makes an account and tells the token of its session. */
  signUp(username: string): Promise<string>;
  /** Ends the server and starts another one in its place. */
  restart(): Promise<void>;
}

export interface Answer {
  readonly status: number;
  readonly text: string;
  /** The text read as JSON. */
  // biome-ignore lint/suspicious/noExplicitAny: the tests know what they have asked for
  readonly json: any;
}

/** A server of its own on a free port, with nobody signed up. */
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
      // Until clients in this process have heard of it, they would reuse their old connections.
      await delay(50);
      server = await start(server.port);
    },
    async close() {
      await server.close();
      rmSync(dataFolder, { recursive: true, force: true });
    },
  };
}
