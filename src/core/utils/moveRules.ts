import { Card } from '../model/Card';
import type { Round } from '../model/Round';
import { RoundPhase } from '../model/RoundPhase';
import { Suit } from '../model/Suit';
import { AppError } from './AppError';
import { getHand } from './StatePlayerUtils';

/**
 * Why the seat to act may not play a card now, if so. The rule looks at suits and at the cards played: whether the
 * seat holds the card is for `listAvailableMoves`.
 */
export function validateMove(round: Round, card: Card): AppError | undefined {
  const fault = findFault(round, card);
  return fault && new AppError(500, `'${fault()}'`);
}

/** The cards that the seat to act may play. */
export function listAvailableMoves(round: Round): Card[] {
  if (round.isDummy) return [];
  return getHand(round, round.current).hand.filter((card) => !findFault(round, card));
}

/** The text is made only for those who want to read it: the bots ask thousands of times. */
type Fault = () => string;

const NOT_IN_PLAY: Fault = () => 'Phase must be > TRADE_COMPLETE and < COMPLETE';
const NOT_TALON_SUIT: Fault = () =>
  'All pass, 1-2 move, trump show - move suit must match current talon card if have cards of this suit';
const NOT_TRUMP: Fault = () => 'Move suit must be trump';

function findFault(round: Round, card: Card): Fault | undefined {
  if (round.turns.includes(card)) {
    return () => `Not allowing card that is already moved: ${Card.toString(card)}`;
  }
  if (round.phase <= RoundPhase.TRADE_COMPLETE || round.phase >= RoundPhase.COMPLETE) return NOT_IN_PLAY;

  const { hand } = getHand(round, round.current);
  if (round.is_allpass_talon_phase) {
    return isRevoke(hand, card, Card.suit(round.talon[round.turn])) ? NOT_TALON_SUIT : undefined;
  }

  const trick = round.turn_history.at(-1);
  if (!trick || trick.take !== undefined) return undefined;
  const ledSuit = Card.suit(trick.moves[0].card);
  if (Card.suit(card) === ledSuit) return undefined;
  if (isRevoke(hand, card, ledSuit)) return () => notLedSuit(hand, card, ledSuit);
  const hasTrumps = round.trump >= 0 && round.trump < Suit.NO_TRUMP;
  return hasTrumps && isRevoke(hand, card, round.trump) ? NOT_TRUMP : undefined;
}

/** Whether a card is of another suit although the hand has the one that is wanted. */
function isRevoke(hand: readonly Card[], card: Card, wanted: Suit): boolean {
  return Card.suit(card) !== wanted && hand.some((held) => Card.suit(held) === wanted);
}

function notLedSuit(hand: readonly Card[], card: Card, ledSuit: Suit): string {
  const followers = hand.filter((held) => Card.suit(held) === ledSuit);
  return `Not same suit and has move suit. Move card: ${Card.toString(card)}, suit cards: [${followers}]`;
}
