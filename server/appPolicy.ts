import type { Settings } from './settings';

/** From an address, or a host that is written with a path. */
const hostOf = (address: string) => address.replace(/^https?:\/\//i, '').replace(/\/.*/, '');

const pagesOf = (host: string) => `http://${host} https://${host}`;

/** Not every browser counts those to the page's own host as its own. */
const socketsOf = (host: string) => `ws://${host} wss://${host}`;

/** What the app's pages may load and run when a host serves them: their own, and what the settings name. */
export function appPolicy({
  publicUrl,
  appPeers = {},
}: Pick<Settings, 'publicUrl' | 'appPeers'>): (host?: string) => string {
  const { dataHost, reportsAddress, adsPage } = appPeers;
  const data = dataHost ? [pagesOf(hostOf(dataHost))] : [];
  const peers = [
    ...data,
    ...[dataHost, publicUrl].flatMap((each) => (each ? [socketsOf(hostOf(each))] : [])),
    ...[reportsAddress, adsPage].flatMap((each) => (each ? [pagesOf(hostOf(each))] : [])),
  ];
  return (host = '') => {
    const connect = ["'self'", ...(/^[\w.:[\]-]+$/.test(host) ? [socketsOf(host)] : []), ...peers];
    return [
      "default-src 'self'",
      "style-src 'self' 'unsafe-inline'",
      "font-src 'self' data:",
      `img-src ${["'self'", 'blob:', ...data].join(' ')}`,
      `connect-src ${connect.join(' ')}`,
      `frame-src ${adsPage ? pagesOf(hostOf(adsPage)) : "'none'"}`,
      "object-src 'none'",
      "base-uri 'none'",
      "form-action 'none'",
      "frame-ancestors 'none'",
    ].join('; ');
  };
}
