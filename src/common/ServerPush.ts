import type { AnimationID } from '../core/model/AnimationID';

/** News from the server for an app at a table. */
export type ServerPush =
  /** The first message to an app that enters a game in progress, whether or not the user was there before. */
  | { readonly type: 'RECONNECTED' }
  | { readonly type: 'ERROR'; readonly e: string }
  | { readonly type: 'ANIMATION'; readonly v: AnimationID };
