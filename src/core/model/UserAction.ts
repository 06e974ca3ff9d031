import type { Offer } from './Offer';

/**
 * What the deal is waiting for the user to do. Every request for a bid is a new object, so that observers
 * notice two such requests in a row.
 */
export type UserAction =
  | { readonly type: 'NONE' }
  | { readonly type: 'BID' }
  | { readonly type: 'DROP' }
  | { readonly type: 'BID_FINAL' }
  | { readonly type: 'BID_REPLY' }
  | { readonly type: 'PHASE_SELECT' }
  | { readonly type: 'MOVE' }
  | { readonly type: 'CONFIRM' }
  | { readonly type: 'OFFER_RESPONSE'; readonly offer: Offer };

export const UserAction = {
  NONE: { type: 'NONE' },
  BID: { type: 'BID' },
  DROP: { type: 'DROP' },
  BID_FINAL: { type: 'BID_FINAL' },
  BID_REPLY: { type: 'BID_REPLY' },
  PHASE_SELECT: { type: 'PHASE_SELECT' },
  MOVE: { type: 'MOVE' },
  CONFIRM: { type: 'CONFIRM' },
} as const satisfies Record<string, UserAction>;
