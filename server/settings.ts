import { fileURLToPath } from 'node:url';

/** What whoever installs the servers decides, each by an environment variable. */
export interface Settings {
  readonly port: number;
  /** The network interface to listen on. */
  readonly host: string;
  /** Holds the database and the problem reports. */
  readonly dataFolder: string;
  /** The built app. Without one there are only the servers. */
  readonly appFolder?: string;
  /** Where players find the app, as in "https://example.org"; leads the links that the server makes. */
  readonly address?: string;
  /** Hosts and pages to which the built app turns besides this server. */
  readonly appPeers?: AppPeers;
  /** The program that mails links to a new password, with its options; without one they go to the log. */
  readonly sendmail?: readonly string[];
  /** Names of accounts, in small letters. Sign up first, then set it. */
  readonly admins: readonly string[];
  /** The players' devices think for the bots of their tables, which shows them all hands. */
  readonly areBotsDelegated?: boolean;
}

export interface AppPeers {
  /** The host of the servers, where it is not the app's. */
  readonly dataHost?: string;
  readonly reportsAddress?: string;
  readonly adsPage?: string;
}

/** Where players find the servers: at the app's address, unless the built app looks for them elsewhere. */
export function serversAddress({ address, appPeers, port }: Settings): string {
  const host = appPeers?.dataHost;
  if (host) return `${/^(localhost|127\.)/.test(host) ? 'http' : 'https'}://${host}`;
  return address ?? `http://localhost:${port}`;
}

const fromHere = (path: string) => fileURLToPath(new URL(path, import.meta.url));

export const readSettings = (env: NodeJS.ProcessEnv): Settings => ({
  port: Number(env.PORT ?? 4173),
  host: env.HOST ?? '127.0.0.1',
  dataFolder: env.DRAVIK_DATA ?? fromHere('../.data'),
  appFolder: (env.DRAVIK_APP ?? fromHere('../dist')) || undefined,
  address: env.DRAVIK_ADDRESS?.replace(/\/+$/, ''),
  appPeers: {
    dataHost: env.VITE_DATA_HOST,
    reportsAddress: env.VITE_REPORTS_ADDRESS,
    adsPage: env.VITE_ADS_PAGE,
  },
  sendmail: env.DRAVIK_SENDMAIL?.split(' '),
  admins: (env.DRAVIK_ADMINS ?? '')
    .toLowerCase()
    .split(',')
    .map((name) => name.trim())
    .filter(Boolean),
  areBotsDelegated: env.DRAVIK_BOTS === 'players',
});
