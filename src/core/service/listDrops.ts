import type { Bid } from '../model/Bid';
import type { Card } from '../model/Card';
import type { Drop } from '../model/Drop';
import { DropService } from './DropService';

/** Every drop of a hand that is to play the bid, and those worth a thought, best first. */
export function listDrops(bid: Bid, hand: readonly Card[]): { drop: Drop[]; dropFiltered: Drop[] } {
  const service = new DropService(bid.bs, [], true);
  // Of drops that are worth the same the first counts: who plays misère lays the higher cards away.
  const drop = service.calc_drop(bid.is_misere ? hand.toReversed() : hand, bid.is_misere);
  return { drop, dropFiltered: service.filter_drop(drop, bid.is_misere, hand, true) };
}
