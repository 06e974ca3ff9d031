import { afterStep } from './afterStep';

export interface NetworkInfo {
  readonly isConnected: boolean;
  readonly isInternetReachable: boolean;
}

/** Whether the device is connected to a network. That doesn't mean that the internet can be reached. */
export const isConnected = (): boolean => navigator.onLine;

/** Information about the kind of connection, such as "wifi" or "cellular", if the browser provides it. */
const connection = (): (EventTarget & { readonly type?: string }) | undefined =>
  (navigator as { readonly connection?: EventTarget }).connection;

/**
 * Calls `listener` with the state of the network, at once and after each change.
 *
 * When a connection comes back, `listener` is called twice: first `isInternetReachable` is false, a moment
 * later it is true. The same happens if the device changes to another kind of network, such as from Wi-Fi to
 * mobile data, because that breaks all open connections.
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
