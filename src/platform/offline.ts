import { onAppState } from './appState';

/**
 * Keeps the app on the device, so that it opens without a connection. A newer version is fetched while the app is
 * used, and takes over once nobody looks: when the app is closed, or in the background with all its tabs, from where it
 * goes on with the stored game. All that is kept is fetched after `first`, which a first visit needs sooner.
 */
export async function keepOffline(first: Promise<unknown>): Promise<void> {
  if (!import.meta.env.PROD) return;
  addEventListener('vite:preloadError', () => void startAnewIfOutdated().catch(() => {}));
  if (!('serviceWorker' in navigator)) return;
  const workers = navigator.serviceWorker;
  let isOlder = workers.controller !== null;
  workers.addEventListener('controllerchange', () => {
    // The files of this page are gone.
    if (isOlder) location.reload();
    isOlder = true;
  });
  await first;
  const registration = await workers.register('sw.js');
  onAppState((state) => {
    if (state === 'active') registration.update().catch(() => {});
    else registration.waiting?.postMessage({ type: 'TAKE_OVER' });
  });
}

/**
 * Tells when the app's worker begins to answer this page's requests, as it does soon after the first start. From then on
 * the browser takes no picture that it loaded before for one that is asked for, whoever may hold it.
 */
export function onKeptOffline(listener: () => void): void {
  globalThis.navigator?.serviceWorker?.addEventListener('controllerchange', listener);
}

/** In this tab the page has begun anew for the server's sake. Once must do: it might never end. */
const RENEWED_KEY = 'dravik:renewed';

/** So long does a page take to begin anew, in ms. */
const RELOAD_TIME = 3000;

let renewal: Promise<void> | undefined;

/** Done when no newer version is on its way. */
export const whenNotRenewed = async (): Promise<void> => renewal;

/** Begins anew with the newest version of the app. Done when there is none, or when it has not helped. */
export function loadNewVersion(): Promise<void> {
  renewal ??= renew().catch(() => {});
  return renewal;
}

/** The servers speak with this version. */
export function onVersionAccepted(): void {
  try {
    sessionStorage.removeItem(RENEWED_KEY);
  } catch {
    // There is none.
  }
}

async function renew(): Promise<void> {
  if (sessionStorage.getItem(RENEWED_KEY)) return;
  sessionStorage.setItem(RENEWED_KEY, 'true');
  const registration = await navigator.serviceWorker?.getRegistration();
  await registration?.update();
  const worker = registration?.installing ?? registration?.waiting;
  while (worker?.state === 'installing') {
    await new Promise((next) => worker.addEventListener('statechange', next, { once: true }));
  }
  if (worker) worker.postMessage({ type: 'TAKE_OVER' });
  else if (!(await startAnewIfOutdated())) return;
  await new Promise((resolve) => setTimeout(resolve, RELOAD_TIME));
}

/**
 * A part of the app could not be fetched. Until the app is kept on the device, the server may have put a newer version
 * in its place, with parts of other names: then the page begins anew with that one, and goes on with the stored game.
 */
async function startAnewIfOutdated(): Promise<boolean> {
  const answer = await fetch(location.pathname, { cache: 'no-store' });
  const newest = scriptOf(await answer.text());
  const isOutdated = newest !== undefined && newest !== scriptOf(document.head.innerHTML);
  if (isOutdated) location.reload();
  return isOutdated;
}

/** The script of a page of the app. Its name holds a hash of its content. */
const scriptOf = (page: string): string | undefined => /assets\/index-[\w-]+\.js/.exec(page)?.[0];
