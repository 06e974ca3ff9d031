import { Card } from '../../model/Card';
import { RoundPhase } from '../../model/RoundPhase';
import type { RoundSnapshot } from '../../model/RoundSnapshot';
import { getHand } from '../../utils/StatePlayerUtils';
import type { ContractSet } from './ContractSet';

/** A declarer who leads trumps leads his highest. */
export function execute(round: RoundSnapshot, sets: readonly ContractSet[]): void {
  const { phase, trump } = round;
  const isContract = phase === RoundPhase.WHIST_OPEN || phase === RoundPhase.WHIST_CLOSED;
  if (round.is_cards_open || !isContract) return;
  const highest = Card.ofSuit(getHand(round, round.current).hand, trump).at(-1);
  for (const set of sets) {
    if (Card.suit(set.move) !== trump || set.move === highest) continue;
    set.filter({ type: 'FILTERED', reason: 710, comment: 'remove low trump for player' });
  }
}
