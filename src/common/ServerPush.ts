import type { AnimationID } from '../core/model/AnimationID';

/** News from the server for an app at a table. */
export type ServerPush =
  /**
   * The app has to lay out the table from the current state. Sent when the app enters a game in progress, and
   * when a bot begins or stops playing for its user.
   */
  | { readonly type: 'RECONNECTED' }
  | { readonly type: 'ERROR'; readonly e: string }
  | { readonly type: 'ANIMATION'; readonly v: AnimationID };
