/** The status of a seat during an online game. */
export type StatusType =
  /** There is no status to show: the player isn't away, and it isn't their turn. */
  | { readonly type: 'HIDDEN' }
  | { readonly type: 'CURRENT_SELF' | 'CURRENT_OTHER' }
  /**
   * The player is elsewhere in the app, or offline. `when` says since when, in ms since 1970; 0 if unknown.
   */
  | { readonly type: 'AWAY_ONLINE' | 'AWAY_OFFLINE'; readonly when: number }
  | { readonly type: 'BOT_REPLACED' }
  /** Between two deals, whether the seat is ready for the next one. */
  | { readonly type: 'CONFIRMATION'; readonly confirmation: 'NONE' | 'BOT' | 'USER_GAME' };

export const isAway = (status: StatusType | undefined): boolean =>
  status?.type === 'AWAY_ONLINE' || status?.type === 'AWAY_OFFLINE';
