import { appHost, website } from '../platform/website';

/** Settings of an installation, which are built into its app. */
const {
  VITE_WEBSITE,
  VITE_DATA_HOST,
  VITE_DATA_HOST_DEV,
  VITE_SUPPORT_EMAIL,
  VITE_APPSTORE_APP_ID,
  VITE_PLAYSTORE_APP_ID,
} = (import.meta.env ?? {}) as Readonly<Record<string, string | undefined>>;

const DATA_HOST_PROD = VITE_DATA_HOST || appHost;
const DATA_HOST_DEV = VITE_DATA_HOST_DEV || `dev.${website}`;
/**
 * The address of the privacy policy and the terms: the service's website or, if it has none, the app itself.
 */
const PAGES = VITE_WEBSITE ? `https://${VITE_WEBSITE}/` : '';

/** Constants that the app and its servers share, and the addresses of the service. */
export const Config = {
  /**
   * Hosts, some with a port or a path. The app asks `DATA_HOST_PROD` which environment it belongs to, and
   * then uses the hosts for production or those for development.
   */
  DATA_HOST_PROD,
  DATA_HOST_DEV,
  GAME_HOST_PROD: `${DATA_HOST_PROD}/game`,
  GAME_HOST_DEV: `${DATA_HOST_DEV}/game`,

  /**
   * The types of messages in a room: those of the game, the server's order to leave the table, and the
   * announcements of an administrator.
   */
  MESSAGE_TYPE_DEFAULT: 'd',
  MESSAGE_TYPE_TERMINATE: 't',
  MESSAGE_TYPE_ADMIN: 'a',

  /** The HTTP header that contains the session token. A cookie with the token has the same name. */
  HEADER_SESSION: 'x-session-id',
  HEADER_DEVICE: 'x-device-id',
  HEADER_VERSION: 'x-client-version',
  HEADER_ACCEPT_LANGUAGE: 'accept-language',

  ANDROID_NOTIFICATION_CHANNEL_ID: 'DVK_notifications',
  ANDROID_NOTIFICATION_LOCAL_CHANNEL_ID: 'DVK_local_notifications',

  /** The minimum rating for the prestige league. */
  PRESTIGE_RATING: 2000,
  /** Maximum number of games in the list of a player's latest games and in the chart of their rating. */
  STATS_GAME_LIMIT: 250,

  /** The app starts in Russian on devices with one of these languages. */
  RUSSIAN_LOCALE: ['ru', 'hy', 'be', 'bg', 'hr', 'et', 'ka', 'he', 'kk', 'lv', 'lt', 'mn', 'sr', 'uk', 'az'],

  /** The addresses of the privacy policy and the terms of use. Callers add "#" and the code of a language. */
  PRIVACY_POLICY_URL: `${PAGES}privacy`,
  TERMS_URL: `${PAGES}terms`,
  /**
   * The operator's e-mail address for questions of players, or `undefined` if the installation names none.
   */
  SUPPORT_EMAIL: VITE_SUPPORT_EMAIL || undefined,
  /** The app's ids in Apple's store and in Google's. An id is empty if the app isn't in that store. */
  APPSTORE_APP_ID: VITE_APPSTORE_APP_ID ?? '',
  PLAYSTORE_APP_ID: VITE_PLAYSTORE_APP_ID ?? '',
} as const;
