/** How online play is connected. */
export type ConnectionState =
  | {
      readonly type: 'CONNECTED';
      /** The game server answers late. */
      readonly isSlow: boolean;
    }
  /** The match's room is being entered again, over a network that works. */
  | { readonly type: 'RECONNECT' }
  | { readonly type: 'DISCONNECTED' }
  /** There is a connection, but nothing behind it. */
  | { readonly type: 'INTERNET_NOT_REACHABLE' };
