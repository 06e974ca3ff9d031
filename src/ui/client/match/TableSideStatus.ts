/** The state of a seat as it is shown before the game and between two deals. */
export type TableSideStatus =
  | { readonly type: 'Offline' | 'NotInRoom' | 'Empty' | 'Bot' }
  | { readonly type: 'Online'; readonly isReady: boolean };
