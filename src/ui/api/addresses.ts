import { Config } from '../../common/Config';
import { appHost } from '../../platform/website';

/** Matches hosts on the device itself. A host may be followed by a port and a path. */
const THIS_MACHINE = /^(localhost|0\.0\.0\.0|127(\.\d+){3}|\[::1\])(?=[:/]|$)/;

/**
 * Returns the name of the encrypted protocol, such as "https" for "http". A server on the same machine is
 * reached without encryption.
 */
const secured = (scheme: string, host: string): string => (THIS_MACHINE.test(host) ? scheme : `${scheme}s`);

export const httpAddress = (host: string, path: string): string =>
  `${secured('http', host)}://${host}${path}`;

export const roomsAddress = (host: string): string => `${secured('ws', host)}://${host}`;

/** Makes the URL of a user's picture. The data server sends only a path, so its host may have to be added. */
export const pictureAddress = (path: string): string =>
  path.startsWith('/') && Config.DATA_HOST_PROD !== appHost ? httpAddress(Config.DATA_HOST_PROD, path) : path;
