import { appHost, website } from '../platform/website';

/** Whoever installs the service sets these for the build. */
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
/** The app itself brings the pages of the service; without a website of its own it leads to those. */
const PAGES = VITE_WEBSITE ? `https://${VITE_WEBSITE}/` : '';

/** What the app and its servers have agreed on, and the addresses of the service. */
export const Config = {
  /** With their ports. The first one also names the environment, and so which of them are used. */
  DATA_HOST_PROD,
  DATA_HOST_DEV,
  GAME_HOST_PROD: `${DATA_HOST_PROD}/game`,
  GAME_HOST_DEV: `${DATA_HOST_DEV}/game`,

  /** Types of room messages: the game's, the order to leave, an administrator's. */
  MESSAGE_TYPE_DEFAULT: 'd',
  MESSAGE_TYPE_TERMINATE: 't',
  MESSAGE_TYPE_ADMIN: 'a',

  /** The session's name within the cookie, then the headers of every request. */
  HEADER_SESSION: 'x-session-id',
  HEADER_DEVICE: 'x-device-id',
  HEADER_VERSION: 'x-client-version',
  HEADER_ACCEPT_LANGUAGE: 'accept-language',

  ANDROID_NOTIFICATION_CHANNEL_ID: 'DVK_notifications',
  ANDROID_NOTIFICATION_LOCAL_CHANNEL_ID: 'DVK_local_notifications',

  /** The rating from which a player belongs to the professional league. */
  PRESTIGE_RATING: 2000,
  /** So many of the last games make up the rating's curve. */
  STATS_GAME_LIMIT: 250,

  /** The languages of devices that start in Russian. */
  RUSSIAN_LOCALE: ['ru', 'hy', 'be', 'bg', 'hr', 'et', 'ka', 'he', 'kk', 'lv', 'lt', 'mn', 'sr', 'uk', 'az'],

  /** A "#" and the language's code follow. */
  PRIVACY_POLICY_URL: `${PAGES}privacy`,
  TERMS_URL: `${PAGES}terms`,
  /** Where players can write to, if whoever runs the service has named an address. */
  SUPPORT_EMAIL: VITE_SUPPORT_EMAIL || undefined,
  /** Of the app in the stores for Apple's devices and for Android; empty where it is in none. */
  APPSTORE_APP_ID: VITE_APPSTORE_APP_ID ?? '',
  PLAYSTORE_APP_ID: VITE_PLAYSTORE_APP_ID ?? '',
} as const;
