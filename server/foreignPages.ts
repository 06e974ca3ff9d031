import type { IncomingMessage } from 'node:http';
import { Config } from '../src/common/Config';
import { AppError } from '../src/core/utils/AppError';
import type { Handler } from './http';

/** The page behind a link to a new password tells nobody where it stands; its address is the secret. */
const RESET = /^\/reset\//;

/**
 * Refuses what a page of another address sends: it would act in the name of whoever looks at it. `app` is where players find
 * the app, which may stand elsewhere than its servers.
 */
export function refuseForeignPages(app: string | undefined): Handler {
  return async ({ method, url, headers }) => {
    const isForeign =
      method === 'POST' && !RESET.test(url!) && headers.origin !== app && comesFromElsewhere(headers);
    if (isForeign) throw new AppError(403, 'Forbidden');
    return false;
  };
}

/** Browsers that know say it themselves, over HTTPS. Who sends no origin is no browser. */
function comesFromElsewhere({ origin, host, ...headers }: IncomingMessage['headers']): boolean {
  if (origin === undefined) return false;
  const site = headers['sec-fetch-site'];
  if (site !== undefined) return site === 'same-site' || site === 'cross-site';
  return origin.replace(/^https?:\/\//, '') !== host?.toLowerCase();
}

/** Lets the app at another address ask this server, and read the answers. */
export function letAppIn(app: string | undefined): Handler {
  return async ({ method, headers }, response) => {
    if (app === undefined) return false;
    response.setHeader('access-control-allow-origin', app);
    // The app goes by the server's clock.
    response.setHeader('access-control-expose-headers', 'date');
    if (method !== 'OPTIONS' || headers.origin !== app) return false;
    response.writeHead(204, ALLOWED).end();
    return true;
  };
}

const { HEADER_SESSION, HEADER_DEVICE, HEADER_VERSION, HEADER_ACCEPT_LANGUAGE } = Config;
const ALLOWED = {
  'access-control-allow-methods': 'GET, POST',
  'access-control-allow-headers': `content-type, ${HEADER_SESSION}, ${HEADER_DEVICE}, ${HEADER_VERSION}, ${HEADER_ACCEPT_LANGUAGE}`,
  'access-control-max-age': '86400',
};
