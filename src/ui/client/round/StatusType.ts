/** How a seat of an online deal is doing. */
export type StatusType =
  /** There, and not to act. */
  | { readonly type: 'HIDDEN' }
  | { readonly type: 'CURRENT_SELF' | 'CURRENT_OTHER' }
  /** Away from the table, or from the server altogether; since when, or 0. */
  | { readonly type: 'AWAY_ONLINE' | 'AWAY_OFFLINE'; readonly when: number }
  | { readonly type: 'BOT_REPLACED' }
  /** Between two deals: whether the seat is ready for the next one. */
  | { readonly type: 'CONFIRMATION'; readonly confirmation: 'NONE' | 'BOT' | 'USER_GAME' };

export const isAway = (status: StatusType | undefined): boolean =>
  status?.type === 'AWAY_ONLINE' || status?.type === 'AWAY_OFFLINE';
