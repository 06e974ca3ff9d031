/** What there is to say about a seat before the game, and between two deals. */
export type TableSideStatus =
  | { readonly type: 'Offline' | 'NotInRoom' | 'Empty' | 'Bot' }
  | { readonly type: 'Online'; readonly isReady: boolean };
