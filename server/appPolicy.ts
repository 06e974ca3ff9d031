import type { IncomingMessage } from 'node:http';
import type { Settings } from './settings';

/** Whom a host is written for: not every browser counts WebSockets to the page's own host as its own. */
const socketsOf = (host: string) => `ws://${host} wss://${host}`;

/** What the app's pages may load and run: their own, and what the installation's settings name. */
export function appPolicy({ address, appPeers = {} }: Settings): (request: IncomingMessage) => string {
  const { dataHost, reportsAddress, adsPage } = appPeers;
  const data = dataHost?.replace(/\/.*/, '');
  const servers = data ? [`http://${data} https://${data}`, socketsOf(data)] : [];
  const own = address ? [socketsOf(address.replace(/^https?:\/\//i, '').replace(/\/.*/, ''))] : [];
  const originOf = (page: string | undefined) => (page && URL.canParse(page) ? [new URL(page).origin] : []);
  const ads = originOf(adsPage);
  const avatars = data ? [`http://${data} https://${data}`] : [];

  return ({ headers: { host = '' } }) => {
    const sockets = /^[\w.:[\]-]+$/.test(host) ? [socketsOf(host)] : [];
    const connect = ["'self'", ...sockets, ...own, ...servers, ...originOf(reportsAddress), ...ads];
    return [
      "default-src 'self'",
      "style-src 'self' 'unsafe-inline'",
      "font-src 'self' data:",
      `img-src ${['blob:', "'self'", ...avatars].join(' ')}`,
      `connect-src ${connect.join(' ')}`,
      `frame-src ${ads[0] ?? "'none'"}`,
      "object-src 'none'",
      "base-uri 'none'",
      "form-action 'none'",
      "frame-ancestors 'none'",
    ].join('; ');
  };
}
