/** The state of the connection for online play. */
export type ConnectionState =
  | {
      readonly type: 'CONNECTED';
      /** Whether the game server takes long to answer. */
      readonly isSlow: boolean;
    }
  /** The device is online, and the app is connecting to the user's table again. */
  | { readonly type: 'RECONNECT' }
  | { readonly type: 'DISCONNECTED' }
  /** The device is connected to a network, but the internet or the table can't be reached. */
  | { readonly type: 'INTERNET_NOT_REACHABLE' };
