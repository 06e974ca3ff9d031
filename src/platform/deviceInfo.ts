/**
 * The version of the app without its last number. The server refuses apps for which it differs from its own.
 */
export const release = (): string => __APP_VERSION__.split('.').slice(0, -1).join('.');

export const appName = 'Dravik Pro';

/** The version and the operating system, as shown to users. */
export const versionLabel = (): string => `${release()} ${systemName()}`;

/** The browser's description of itself and the device; empty in Node. */
export const userAgent = (): string => globalThis.navigator?.userAgent ?? '';

const systemName = (): string => /Android|iPhone|iPad|Windows|Mac|Linux/.exec(userAgent())?.[0] ?? 'Web';

const STORAGE_KEY = 'dravik:device';

let cachedId: string | undefined;

/** A random id for this device. It stays the same until the user deletes the app's data from the browser. */
export function deviceId(): string {
  cachedId ??= readStored() ?? create();
  return cachedId;
}

function create(): string {
  const bytes = crypto.getRandomValues(new Uint8Array(16));
  const id = Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('');
  try {
    localStorage.setItem(STORAGE_KEY, id);
  } catch {
    // The id can't be stored, so it only lasts until the page is closed.
  }
  return id;
}

function readStored(): string | undefined {
  try {
    return localStorage.getItem(STORAGE_KEY) ?? undefined;
  } catch {
    return undefined;
  }
}
