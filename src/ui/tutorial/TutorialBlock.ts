import type { Bid } from '../../core/model/Bid';
import type { Card } from '../../core/model/Card';

/** The one answer that the tutorial takes from the user for now, where it asks for a certain one. */
export type TutorialBlock =
  | { readonly type: 'UNBLOCKED' }
  | { readonly type: 'CARD'; readonly card: Card }
  | { readonly type: 'DROP'; readonly cards: readonly Card[] }
  | { readonly type: 'BID'; readonly bid: Bid };

export const UNBLOCKED: TutorialBlock = { type: 'UNBLOCKED' };
