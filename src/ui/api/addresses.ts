import { Config } from '../../common/Config';
import { appHost } from '../../platform/website';

/** A host is written as in an address: with its port, and a path if it has one. */
const THIS_MACHINE = /^(localhost|0\.0\.0\.0|127(\.\d+){3}|\[::1\])(?=[:/]|$)/;

/** Only within this machine may anything travel in the clear. */
const secured = (scheme: string, host: string): string => (THIS_MACHINE.test(host) ? scheme : `${scheme}s`);

export const httpAddress = (host: string, path: string): string =>
  `${secured('http', host)}://${host}${path}`;

export const roomsAddress = (host: string): string => `${secured('ws', host)}://${host}`;

/** The data server names its pictures by their path, which is enough where it has served the app as well. */
export const pictureAddress = (path: string): string =>
  path.startsWith('/') && Config.DATA_HOST_PROD !== appHost ? httpAddress(Config.DATA_HOST_PROD, path) : path;
