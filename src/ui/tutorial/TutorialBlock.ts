import type { Bid } from '../../core/model/Bid';
import type { Card } from '../../core/model/Card';

/** The answer that the tutorial requires from the user now. `UNBLOCKED` means that any answer will do. */
export type TutorialBlock =
  | { readonly type: 'UNBLOCKED' }
  | { readonly type: 'CARD'; readonly card: Card }
  | { readonly type: 'DROP'; readonly cards: readonly Card[] }
  | { readonly type: 'BID'; readonly bid: Bid };

export const UNBLOCKED: TutorialBlock = { type: 'UNBLOCKED' };
