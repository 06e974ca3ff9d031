/** Something that `AnalyticsModel` counts or passes on to the analytics service. */
export type AnalyticsEvent =
  | { readonly type: 'APP_STARTED' }
  /** The app went to the background. */
  | { readonly type: 'APP_CLOSED' }
  | { readonly type: 'SINGLE_GAME_STARTED' }
  | { readonly type: 'SINGLE_GAME_START_FAILED_ENERGY' }
  /** `scores` is the user's score at the end of the game. */
  | { readonly type: 'SINGLE_GAME_COMPLETE'; readonly scores: number }
  | { readonly type: 'MULTIPLAYER_GAME_STARTED' }
  | { readonly type: 'MULTIPLAYER_GAME_COMPLETE'; readonly scores: number }
  /** The user has answered the request to rate the app. */
  | { readonly type: 'FEEDBACK_CLOSED'; readonly isAccepted: boolean };
