/*
 * Judges the candidates for a trick in progress. `execute` lets `calcAllPass` or `calcWhist`
 * prepare what the table and the candidates tell, then asks the function it gets back about each
 * card and rejects the card if the answer is a number. In a whist, that function sends discards,
 * open play and closed play to separate rules. The sets must come in ascending order of their
 * cards, as `refine` builds them, because the first is taken for the lowest.
 */
import { Card } from '../../model/Card';
import { RoundPhase } from '../../model/RoundPhase';
import type { RoundSnapshot } from '../../model/RoundSnapshot';
import { Suit } from '../../model/Suit';
import { getHand } from '../../utils/StatePlayerUtils';
import * as StateTurnUtils from '../../utils/StateTurnUtils';
import { beats } from '../../utils/trickRules';
import type { ContractSet } from './ContractSet';

const COMMENTS = {
  310: 'remove move if there is a move with same suit and lower card AND can not take (drop 7 instead of K for A)',
  320: 'remove move if there is a move with same suit and lower card AND can take (take 7 with J intead of K)',
  330: 'try to take if relevant move passed previous checks (i.e. if can both take and drop; applicable only to good results)',
  331: 'if partner defender is taking remove highest card (i.e can drop 9 and Q, use 9)',
  350: 'drop case: remove shortest suit if player probably has it (skip if only one suit available for move)',
  360: 'drop case: remove suit player has if have suit player dont have',
  380: 'in general Ace for drop should not go in open game if player possibly has same suit',
  390: 'only drop case - prefer highest card',
};

/**
 * Derived from the keys above, so a rule that returns a number without a comment doesn't compile.
 */
type Reason = keyof typeof COMMENTS;

/** Rejects bad cards for a trick that another player has led. Not used for a declarer or in a misère. */
export function execute(round: RoundSnapshot, sets: readonly ContractSet[]): void {
  // `filterContracts` also picks this filter for the defenders of a misère, so they are turned
  // away here.
  if (round.phase === RoundPhase.MISERE) return;
  const findReason = round.phase === RoundPhase.PASSOUT ? calcAllPass(round, sets) : calcWhist(round, sets);
  for (const set of sets) {
    const reason = findReason(set.move);
    if (reason) set.filter(reason, COMMENTS[reason]);
  }
}

type FindReason = (move: Card) => Reason | undefined;

/** If no card of a suit beats any on the table, keeps only the highest, which is best to get rid of. */
function calcAllPass(round: RoundSnapshot, sets: readonly ContractSet[]): FindReason {
  // The talon can set this suit instead of the first card played. After a heart from the talon, no
  // spade can rise.
  const moveSuit = StateTurnUtils.getMoveSuit(round);
  const rises = (move: Card) =>
    Card.suit(move) === moveSuit && round.table_cards.some((other) => !beats(other, move, Suit.NO_TRUMP));

  return (move) => {
    const ofSuit = Card.ofSuit(
      sets.map((set) => set.move),
      Card.suit(move),
    );
    // On ♥10 and ♥Q, ♥8 is rejected in favor of ♥9, as neither beats a card. With ♥9 and ♥J both
    // stay, because the jack beats the ten.
    return ofSuit.some(rises) || move === Math.max(...ofSuit) ? undefined : 390;
  };
}

function calcWhist(round: RoundSnapshot, sets: readonly ContractSet[]): FindReason {
  const { trump, player, current, is_cards_open, table_moves } = round;
  const moves = sets.map((set) => set.move);
  const suits = Suit.ALL.filter((suit) => moves.some((move) => Card.suit(move) === suit));
  const ledSuit = Card.suit(table_moves[0].card);
  const declarerCard = table_moves.find(({ owner }) => owner === player)?.card;
  const partnerCard = table_moves.find(({ owner }) => owner !== player)?.card;

  const takesOver = (move: Card, other: Card) => !beats(other, move, trump);
  // Until the declarer has played, the card that was led serves as the measure.
  const takes = (move: Card) => takesOver(move, declarerCard ?? table_moves[0].card);
  const isDeclarerVoid = (suit: Suit) => player !== undefined && getHand(round, player).isSuitOut(suit);
  const suitLength = (suit: Suit) => Card.ofSuit(getHand(round, current).hand, suit).length;
  const isLowerOfSuit = (move: Card) => (other: Card) => other < move && Card.suit(other) === Card.suit(move);

  const isPartnerTaking =
    declarerCard !== undefined && partnerCard !== undefined && takesOver(partnerCard, declarerCard);

  const findDiscard: FindReason = (move) => {
    const suit = Card.suit(move);
    if (isDeclarerVoid(suit)) return undefined;
    if (is_cards_open) return Card.face(move) === 7 ? 380 : undefined;
    const others = suits.filter((other) => other !== suit);
    const isShortest = others.every((other) => suitLength(suit) < suitLength(other));
    // `every` is true for an empty list, so the length check spares the only suit. Two clubs
    // against eight hearts give 350 for the clubs, while suits of equal length fall through to the
    // next rule.
    if (others.length > 0 && isShortest) return 350;
    return suits.some(isDeclarerVoid) ? 360 : undefined;
  };

  const findOpen: FindReason = (move) => {
    if (declarerCard === undefined) return undefined;
    // If the declarer's ♠9 lies under the partner's ♠K, ♠7 stays and ♠Q gets 331.
    if (isPartnerTaking) return move === moves[0] ? undefined : 331;
    // Whether a card that hasn't been rejected yet beats the declarer's card.
    const canTake = sets.some(
      ({ status, move: other }) => status.type === 'GOOD' && takesOver(other, declarerCard),
    );
    // Cards that the first filter rejected don't count for `canTake`, so a low card isn't dropped
    // in favor of one that is already out.
    return canTake && !takes(move) ? 330 : undefined;
  };

  const findClosed: FindReason = (move) => {
    const lower = moves.filter(isLowerOfSuit(move));
    if (!takes(move)) return lower.length > 0 ? 310 : undefined;
    // On the declarer's ♠10, the candidates ♠7, ♠8, ♠K and ♠A leave ♠7 and ♠K: the eight gets 310
    // and the ace 320. Before the declarer has played, higher cards stay, because a lower one
    // might still be beaten.
    return declarerCard !== undefined && lower.some(takes) ? 320 : undefined;
  };

  return (move) => {
    const isDiscard = Card.suit(move) !== ledSuit && Card.suit(move) !== trump;
    if (isDiscard) return findDiscard(move);
    return is_cards_open ? findOpen(move) : findClosed(move);
  };
}
