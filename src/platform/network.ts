import { afterStep } from './afterStep';

export interface NetworkInfo {
  readonly isConnected: boolean;
  readonly isInternetReachable: boolean;
}

/** False when the device has no connection at all. */
export const isConnected = (): boolean => navigator.onLine;

/**
 * Tells the state of the network now and after each change. A connection that comes back is told first, and that the
 * internet can be reached in a later step: whoever waits for the one must have seen the other.
 */
export function onNetwork(listener: (info: NetworkInfo) => void): void {
  const tell = () => listener({ isConnected: isConnected(), isInternetReachable: isConnected() });
  tell();
  addEventListener('offline', tell);
  addEventListener('online', () => {
    listener({ isConnected: true, isInternetReachable: false });
    afterStep(() => afterStep(tell));
  });
}
