import type { Card } from '../../model/Card';
import type { RoundSnapshot } from '../../model/RoundSnapshot';
import { getHand } from '../../utils/StatePlayerUtils';

/** Whether another player than the one to move may hold a card of one suit between two others. */
export function mayOthersHold(round: RoundSnapshot, above: Card, below: Card): boolean {
  const { hand } = getHand(round, round.current);
  for (let card = above + 1; card < below; card++) {
    if (!hand.includes(card) && !round.turns.includes(card)) return true;
  }
  return false;
}
