/** How the player in a seat is drawn. */
export type UserTypeAppearance =
  | { readonly type: 'EMPTY' | 'BOT' | 'USER_INROOM' }
  | { readonly type: 'USER_ONLINE' | 'USER_OFFLINE'; readonly isBotReplaced: boolean };
