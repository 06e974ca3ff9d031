import type { Card } from '../../model/Card';
import type { RoundSnapshot } from '../../model/RoundSnapshot';
import { getHand } from '../../utils/StatePlayerUtils';

/** Whether another player may hold a card that ranks between these two cards of one suit. */
export function mayOthersHold(round: RoundSnapshot, above: Card, below: Card): boolean {
  const { hand } = getHand(round, round.current);
  for (let card = above + 1; card < below; card++) {
    if (!hand.includes(card) && !round.turns.includes(card)) return true;
  }
  return false;
}
