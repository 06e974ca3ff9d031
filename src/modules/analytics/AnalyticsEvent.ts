/** What the usage counters hear of. */
export type AnalyticsEvent =
  | { readonly type: 'APP_STARTED' }
  /** It went to the background. */
  | { readonly type: 'APP_CLOSED' }
  | { readonly type: 'SINGLE_GAME_STARTED' }
  | { readonly type: 'SINGLE_GAME_START_FAILED_ENERGY' }
  /** With the user's score. */
  | { readonly type: 'SINGLE_GAME_COMPLETE'; readonly scores: number }
  | { readonly type: 'MULTIPLAYER_GAME_STARTED' }
  | { readonly type: 'MULTIPLAYER_GAME_COMPLETE'; readonly scores: number }
  /** The answer to the request to rate the app. */
  | { readonly type: 'FEEDBACK_CLOSED'; readonly isAccepted: boolean };
