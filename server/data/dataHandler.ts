import type { IncomingMessage } from 'node:http';
import { Config } from '../../src/common/Config';
import { AppError } from '../../src/core/utils/AppError';
import { type Handler, JSON_TYPE, PLAIN, readBody, readCookie, send } from '../http';
import type { Data } from './Data';
import { authRoutes, userRoutes } from './routes/accountRoutes';
import type { Call, Routes } from './routes/Route';

/** The data server: `POST /<interface>/<operation>/`. */
export function dataHandler(data: Data): Handler {
  const interfaces = new Map<string, Routes>([
    ['auth', authRoutes(data)],
    ['user', userRoutes(data)],
  ]);

  return async (request, response, path) => {
    const [, interfaceName, operation, rest] = /^\/(\w+)\/(\w+)(\/?)$/.exec(path) ?? [];
    const routes = interfaces.get(interfaceName ?? '');
    if (request.method !== 'POST' || !routes || rest === undefined) return false;
    if (!Object.hasOwn(routes, operation!)) throw new AppError(404, 'Not Found');

    const answer = await routes[operation!]!(readCall(data, request, (await readBody(request)).toString()));
    if (answer === undefined) send(response, PLAIN, '');
    else send(response, JSON_TYPE, JSON.stringify(answer));
    return true;
  };
}

function readCall(data: Data, request: IncomingMessage, body: string): Call {
  const token = readCookie(request, Config.HEADER_SESSION);
  const deviceId = request.headers[Config.HEADER_DEVICE];
  return {
    player: token === undefined ? undefined : data.players.ofToken(token),
    deviceId: typeof deviceId === 'string' ? deviceId : undefined,
    language: readLanguage(request),
    read(type) {
      const { value, error } = type.tryParse(body);
      if (error) throw new AppError(422, error.message);
      return value;
    },
  };
}

export const readLanguage = (request: IncomingMessage): 'en' | 'ru' =>
  request.headers['accept-language']?.trim().toLowerCase().startsWith('ru') ? 'ru' : 'en';
