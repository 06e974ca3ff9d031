import type { Bid } from '../model/Bid';
import type { Card } from '../model/Card';
import type { Drop } from '../model/Drop';
import { DropService } from './DropService';

/**
 * Lists the drops of a hand for this contract, best first. `dropFiltered` has only those worth considering.
 */
export function listDrops(bid: Bid, hand: readonly Card[]): { drop: Drop[]; dropFiltered: Drop[] } {
  const service = new DropService(bid.bs, [], true);
  // Drops of the same weight stay in the order of the hand. In a misère, the hand is reversed, so that drops
  // of higher cards come first.
  const drop = service.calc_drop(bid.is_misere ? hand.toReversed() : hand, bid.is_misere);
  return { drop, dropFiltered: service.filter_drop(drop, bid.is_misere, hand, true) };
}
