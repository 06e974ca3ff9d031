import type { Offer } from './Offer';

/** What the deal waits for from the user. Compared by identity: each bid and each answer to an offer is one of its own. */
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
