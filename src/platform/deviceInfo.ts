/** The version of the app without its last part, as the servers want to know it. */
export const release = (): string => __APP_VERSION__.split('.').slice(0, -1).join('.');

export const appName = 'Dravik Pro';

/** For people: the version, and on what it runs. */
export const versionLabel = (): string => `${release()} ${systemName()}`;

/** What the browser says of itself and the device. */
export const userAgent = (): string => globalThis.navigator?.userAgent ?? '';

const systemName = (): string => /Android|iPhone|iPad|Windows|Mac|Linux/.exec(userAgent())?.[0] ?? 'Web';

const STORAGE_KEY = 'dravik:device';

let cachedId: string | undefined;

/** What tells this device from all others: drawn once, and kept as long as the browser keeps the app's data. */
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
    // It then holds until the page is closed.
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
