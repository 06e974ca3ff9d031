import { Card } from '../model/Card';
import type { Round } from '../model/Round';
import { RoundPhase } from '../model/RoundPhase';
import { Suit } from '../model/Suit';
import { AppError } from './AppError';
import { getHand } from './StatePlayerUtils';
import { getMoveSuit } from './StateTurnUtils';

/** Lists the cards that the seat to act may play now. */
export function listAvailableMoves(round: Round): readonly Card[] {
  if (round.isDummy || !isPlay(round)) return [];
  const { hand } = getHand(round, round.current);
  const owed = findOwedSuit(round, hand);
  return owed === undefined ? hand : Card.ofSuit(hand, owed);
}

/**
 * Returns why the seat to act may not play a card now, or `undefined` if it may. Doesn't check that the seat
 * holds the card.
 */
export function validateMove(round: Round, card: Card): AppError | undefined {
  if (round.turns.includes(card)) {
    return refuse(`Not allowing card that is already moved: ${Card.toString(card)}`);
  }
  if (!isPlay(round)) return refuse('Phase must be > TRADE_COMPLETE and < COMPLETE');

  const { hand } = getHand(round, round.current);
  const owed = findOwedSuit(round, hand);
  if (owed === undefined || Card.suit(card) === owed) return undefined;
  if (round.is_allpass_talon_phase) {
    return refuse(
      'All pass, 1-2 move, trump show - move suit must match current talon card if have cards of this suit',
    );
  }
  const ledSuit = getMoveSuit(round);
  if (owed === ledSuit) {
    const followers = Card.ofSuit(hand, owed);
    return refuse(
      `Not same suit and has move suit. Move card: ${Card.toString(card)}, suit cards: [${followers}]`,
    );
  }
  return Card.suit(card) === ledSuit ? undefined : refuse('Move suit must be trump');
}

const refuse = (text: string): AppError => new AppError(500, `'${text}'`);

const isPlay = ({ phase }: Round): boolean =>
  phase > RoundPhase.TRADE_COMPLETE && phase < RoundPhase.COMPLETE;

/**
 * The suit that a hand has to play: the one to follow or, if the hand has none of it, trumps. `undefined` if
 * it may play any card.
 */
function findOwedSuit(round: Round, hand: readonly Card[]): Suit | undefined {
  const moveSuit = getMoveSuit(round);
  if (moveSuit === undefined || hasSuit(hand, moveSuit)) return moveSuit;
  return round.trump < Suit.NO_TRUMP && hasSuit(hand, round.trump) ? round.trump : undefined;
}

const hasSuit = (hand: readonly Card[], suit: Suit): boolean => hand.some((card) => Card.suit(card) === suit);
