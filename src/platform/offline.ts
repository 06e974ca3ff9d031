import { onAppState } from './appState';

/**
 * Keeps the app on the device, so that it opens without a connection. A newer version is fetched while the app is
 * used, and takes over when the app is started the next time: never in the middle of a game.
 */
export async function keepOffline(): Promise<void> {
  if (!import.meta.env.PROD || !('serviceWorker' in navigator)) return;
  // The first start has better things to fetch.
  if (document.readyState !== 'complete') await new Promise((done) => addEventListener('load', done));
  const workers = navigator.serviceWorker;
  const registration = await workers.register('sw.js');
  if (registration.waiting && workers.controller) {
    workers.addEventListener('controllerchange', () => location.reload(), { once: true });
    registration.waiting.postMessage({ type: 'SKIP_WAITING' });
  }
  onAppState((state) => {
    if (state === 'active') registration.update().catch(() => {});
  });
}
