/** The state of the connection for online play. */
export type ConnectionState =
  | {
      readonly type: 'CONNECTED';
      /** Whether the game server takes long to answer. */
      readonly isSlow: boolean;
    }
  /** The network works, and the app is trying to get back to its table. */
  | { readonly type: 'RECONNECT' }
  | { readonly type: 'DISCONNECTED' }
  /** The device is connected to a network, but the internet can't be reached. */
  | { readonly type: 'INTERNET_NOT_REACHABLE' };
