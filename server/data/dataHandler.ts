import type { IncomingMessage, ServerResponse } from 'node:http';
import { Config } from '../../src/common/Config';
import { type DataRoutes, dataRoutes } from '../../src/common/data/dataRoutes';
import { confidential, type JsonType } from '../../src/common/json/JsonType';
import { AppError } from '../../src/core/utils/AppError';
import { type Handler, JSON_TYPE, PLAIN, readAddress, readCookie, readLanguage, send } from '../http';
import * as limits from '../limits';
import { readBody } from '../readBody';
import type { Settings } from '../settings';
import { takeTurn } from '../takeTurn';
import type { Data } from './Data';
import { authRoutes, passwordRoutes, userRoutes } from './routes/accountRoutes';
import { changelogRoutes, configRoutes, leadersRoutes, statsRoutes } from './routes/communityRoutes';
import { dailyRoutes } from './routes/dailyRoutes';
import type { Call, Routes } from './routes/Route';

interface Route {
  readonly body?: JsonType<unknown>;
  readonly mostBytes: number;
  readonly answer?: JsonType<unknown>;
  run(call: Call): unknown;
}

interface Question {
  readonly route: Route;
  readonly data: Data;
  readonly request: IncomingMessage;
  readonly response: ServerResponse;
}

/** The data server: `POST /<interface>/<operation>/`. */
export function dataHandler(data: Data, settings: Settings): Handler {
  const interfaces: { readonly [Name in keyof DataRoutes]: Routes<Name> } = {
    auth: authRoutes(data),
    changelog: changelogRoutes,
    config: configRoutes,
    daily: dailyRoutes(data),
    leaders: leadersRoutes(data),
    password: passwordRoutes(data, settings),
    stats: statsRoutes(data),
    user: userRoutes(data),
  };
  const routes = new Map<string, Route>();
  for (const [name, operations] of Object.entries(interfaces)) {
    for (const [operation, run] of Object.entries(operations)) {
      const { [operation]: types } = dataRoutes[name as keyof DataRoutes] as Record<
        string,
        Omit<Route, 'run' | 'mostBytes'>
      >;
      routes.set(`/${name}/${operation}`, {
        ...types,
        mostBytes: operation === 'uploadImage' ? limits.PICTURE_BODY : limits.BODY,
        run,
      });
    }
  }

  return async (request, response, path) => {
    const route = routes.get(path.replace(/\/$/, ''));
    if (request.method !== 'POST' || !route) return false;
    await answer({ route, data, request, response });
    return true;
  };
}

/** The app reads why a request has failed from the answer's `error`. */
async function answer({ route, data, request, response }: Question) {
  try {
    const text = (await readBody(request, route.mostBytes)).toString();
    const work = route.run(readCall(data, request, route.body && parse(route.body, text)));
    const result = await work;
    // Many may have waited for the same answer.
    if (work instanceof Promise) await takeTurn(request);
    if (route.answer) await send(response, JSON_TYPE, route.answer.write(result));
    else await send(response, PLAIN, '');
  } catch (error) {
    if (!(error instanceof AppError)) throw error;
    await send(response, JSON_TYPE, JSON.stringify({ error: error.message }), { status: error.code });
  }
}

/** An app may write down why a request has failed, and must not find its password there. */
function parse<T>(type: JsonType<T>, text: string): T {
  const { value, error } = confidential(type).tryParse(text);
  if (error) throw new AppError(422, error.message);
  return value;
}

/**
 * Browsers send the session as a header, an empty one for none: pages of other addresses can set cookies for this one. Clients
 * without a browser send a cookie, and so does an app that is older than the header.
 */
function readSession(request: IncomingMessage): string | undefined {
  const header = request.headers[Config.HEADER_SESSION];
  return header === undefined ? readCookie(request, Config.HEADER_SESSION) : String(header) || undefined;
}

function readCall(data: Data, request: IncomingMessage, body: unknown): Call {
  const token = readSession(request);
  const deviceId = request.headers[Config.HEADER_DEVICE];
  return {
    body,
    player: token === undefined ? undefined : data.players.ofToken(token),
    deviceId: typeof deviceId === 'string' ? deviceId.slice(0, limits.DEVICE_ID) : undefined,
    address: readAddress(request),
    language: readLanguage(request),
  };
}
