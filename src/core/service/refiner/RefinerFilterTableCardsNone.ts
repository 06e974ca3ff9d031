/*
 * Judges leads by rules that depend on the phase. In an all-pass deal it looks for suits that
 * nobody else can follow, and in a whist for aces led into the declarer and for trumps that aren't
 * the highest. Open cards skip all of this.
 */
import { Card } from '../../model/Card';
import { Player } from '../../model/Player';
import { RoundPhase } from '../../model/RoundPhase';
import type { RoundSnapshot } from '../../model/RoundSnapshot';
import { getHand } from '../../utils/StatePlayerUtils';
import type { ContractSet } from './ContractSet';
import { mayOthersHold } from './mayOthersHold';

/** Rejects bad cards for leading a trick while the cards are closed. Not for a declarer or in a misère. */
export function execute(round: RoundSnapshot, sets: readonly ContractSet[]): void {
  if (round.is_cards_open) return;
  for (const set of sets) {
    if (round.phase === RoundPhase.PASSOUT) {
      if (isNobodyElses(round, Card.suit(set.move))) set.filter(700, 'removed suit that is out');
    } else if (sets.some((other) => other !== set && other.status.type === 'GOOD')) {
      // The condition is checked anew for each card, so the last good one survives even if a rule
      // matches it.
      filterWhist(round, set);
    }
  }
}

function filterWhist(round: RoundSnapshot, set: ContractSet): void {
  const { phase, player, current, trump } = round;
  if (phase !== RoundPhase.WHIST_OPEN && phase !== RoundPhase.WHIST_CLOSED) return;
  const { move } = set;
  const suit = Card.suit(move);
  const isAceIntoDeclarer =
    Card.face(move) === 7 && player === Player.after(current) && !getHand(round, player).isSuitOut(suit);

  if (isAceIntoDeclarer) {
    // Cards are numbered suit * 10 + face with the ace at face 7, so one less is the king.
    const hasKing = getHand(round, current).hand.includes(move - 1);
    if (!hasKing) set.filter(600, 'remove ace if next is player');
  } else if (suit === trump && mayOthersHold(round, move, suit * 10 + 8)) {
    set.filter(610, 'remove trump for whist if not highest trump');
  }
}

/** Whether the current player holds all remaining cards of a suit. */
function isNobodyElses(round: RoundSnapshot, suit: number): boolean {
  const gone = round.is_talon_open ? [...round.turns, ...round.talon] : round.turns;
  const { hand } = getHand(round, round.current);
  // Five cards in hand and three gone make 8, the whole suit. Cards in a closed talon aren't
  // added, so the suit then counts as held by others.
  return Card.ofSuit(gone, suit).length + Card.ofSuit(hand, suit).length === 8;
}
