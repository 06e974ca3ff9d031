import { Card } from '../../model/Card';
import { RoundPhase } from '../../model/RoundPhase';
import type { RoundSnapshot } from '../../model/RoundSnapshot';
import { getHand } from '../../utils/StatePlayerUtils';
import type { ContractSet } from './ContractSet';
import { mayOthersHold } from './mayOthersHold';

/**
 * For a declarer who leads a trick while the cards are closed: rejects low trumps. Keeps the highest trump
 * and those that are worth the same, for example the king if the hand also has the ace.
 */
export function execute(round: RoundSnapshot, sets: readonly ContractSet[]): void {
  const { phase, trump } = round;
  const isContract = phase === RoundPhase.WHIST_OPEN || phase === RoundPhase.WHIST_CLOSED;
  if (round.is_cards_open || !isContract) return;
  const highest = Math.max(...Card.ofSuit(getHand(round, round.current).hand, trump));
  for (const set of sets) {
    if (Card.suit(set.move) === trump && mayOthersHold(round, set.move, highest)) {
      set.filter(710, 'remove low trump for player');
    }
  }
}
