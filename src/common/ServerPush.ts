import type { AnimationID } from '../core/model/AnimationID';

/** News from the game server. */
export type ServerPush =
  /** The seat is the client's again after a lost connection. */
  | { readonly type: 'RECONNECTED' }
  | { readonly type: 'ERROR'; readonly e: string }
  | { readonly type: 'ANIMATION'; readonly v: AnimationID };
