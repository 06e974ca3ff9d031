/** False when the device has no connection at all. */
export const isConnected = (): boolean => navigator.onLine;
