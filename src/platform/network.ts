import { afterStep } from './afterStep';

export interface NetworkInfo {
  readonly isConnected: boolean;
  readonly isInternetReachable: boolean;
}

/** False when the device has no connection at all. */
export const isConnected = (): boolean => navigator.onLine;

/** Where the browser tells by which way the device is connected, like "wifi" or "cellular". */
const connection = (): (EventTarget & { readonly type?: string }) | undefined =>
  (navigator as { readonly connection?: EventTarget }).connection;

/**
 * Tells the state of the network now and after each change. A connection that comes back is told first, and that the
 * internet can be reached in a later step: whoever waits for the one must have seen the other. So is another way into the
 * network, since what was connected by the last one is dead.
 */
export function onNetwork(listener: (info: NetworkInfo) => void): void {
  const tell = () => listener({ isConnected: isConnected(), isInternetReachable: isConnected() });
  const tellNew = () => {
    listener({ isConnected: true, isInternetReachable: false });
    afterStep(() => afterStep(tell));
  };
  tell();
  addEventListener('offline', tell);
  addEventListener('online', tellNew);
  let type = connection()?.type;
  connection()?.addEventListener('change', () => {
    const last = type;
    type = connection()?.type;
    if (type !== last && last !== 'none' && isConnected()) tellNew();
  });
}
