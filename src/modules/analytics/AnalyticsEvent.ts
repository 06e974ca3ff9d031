/** What the usage counters hear of. */
export type AnalyticsEvent =
  | { readonly type: 'SINGLE_GAME_STARTED' }
  | { readonly type: 'SINGLE_GAME_START_FAILED_ENERGY' }
  /** With the user's score. */
  | { readonly type: 'SINGLE_GAME_COMPLETE'; readonly scores: number }
  | { readonly type: 'MULTIPLAYER_GAME_STARTED' }
  | { readonly type: 'MULTIPLAYER_GAME_COMPLETE'; readonly scores: number };
