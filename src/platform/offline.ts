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

/**
 * A part of the app could not be fetched. Until the app is kept on the device, the server may have put a newer version
 * in its place, with parts of other names: then the page begins anew with that one, and goes on with the stored game.
 */
async function startAnewIfOutdated(): Promise<void> {
  const answer = await fetch(location.pathname, { cache: 'no-store' });
  const newest = scriptOf(await answer.text());
  if (newest && newest !== scriptOf(document.head.innerHTML)) location.reload();
}

/** The script of a page of the app. Its name holds a hash of its content. */
const scriptOf = (page: string): string | undefined => /assets\/index-[\w-]+\.js/.exec(page)?.[0];
