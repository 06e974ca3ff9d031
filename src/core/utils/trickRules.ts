import { Card } from '../model/Card';
import type { Move } from '../model/Move';
import { Player } from '../model/Player';
import type { Round } from '../model/Round';
import { Suit } from '../model/Suit';
import { Turn } from '../model/Turn';
import { otherLiveSeat } from './PlayerUtils';

/** Whether tricks have only two cards: all-pass play in a game for two, where the dummy is left out. */
export const isPairPlay = (round: Round): boolean => round.is_allpass && round.convention.numPlayers === 2;

export const trickSize = (round: Round): number => (isPairPlay(round) ? 2 : 3);

/**
 * Whether a talon card is turned up for the trick at position `index`. Some conventions want this for the
 * first two tricks of an all-pass deal.
 */
const isTalonRuled = (round: Round, index: number): boolean =>
  index < 2 && round.is_allpass && round.convention.pass_show_talon;

/**
 * Divides the cards played into tricks. If an earlier snapshot of the deal has already computed the complete
 * ones, they can be passed as `complete` to save work.
 */
export function calcTurnHistory(round: Round, complete: readonly Turn[] = []): readonly Turn[] {
  const { turns } = round;
  const size = trickSize(round);
  const tricks = [...complete];
  let first =
    complete.length > 0 ? nextLeader(round, complete.length - 1, complete.at(-1)!) : round.first_round;

  for (let start = complete.length * size; start < turns.length; start += size) {
    const index = tricks.length;
    const moves: Move[] = [];
    for (let position = 0; position < size && start + position < turns.length; position++) {
      moves.push({ card: turns[start + position], owner: getPlayerFromCardIndex(round, position, first) });
    }
    const take = moves.length === size ? getTurnTake(round, moves, index) : undefined;
    const trick = new Turn(moves, first, take, isTalonRuled(round, index) ? round.talon[index] : undefined);
    tricks.push(trick);
    if (take !== undefined) first = nextLeader(round, index, trick);
  }
  return tricks;
}

const nextLeader = (round: Round, index: number, trick: Turn): Player =>
  isTalonRuled(round, index) ? round.first_round : trick.take!;

/** The seat that plays the card at `position` of a trick led by `first`. */
function getPlayerFromCardIndex(round: Round, position: number, first: Player): Player {
  if (!isPairPlay(round)) return Player.after(first, position);
  const other = otherLiveSeat(round);
  return (position === 0) === (first === 0) ? 0 : other;
}

/** The seat that takes a complete trick. `index` is the position of the trick in the deal, from 0. */
function getTurnTake(round: Round, moves: readonly Move[], index: number): Player {
  const cards = moves.map((move) => move.card);
  if (!isTalonRuled(round, index)) return moves[winner(cards, round.trump)].owner;

  const talonCard = round.talon[index];
  if (round.convention.numPlayers === 4 && cards.every((card) => beats(talonCard, card, Suit.NO_TRUMP))) {
    return Player.TALON;
  }
  const suit = Card.suit(talonCard);
  const followers = moves.filter((move) => Card.suit(move.card) === suit);
  // In a game for two, it can happen that neither player has a card of the talon card's suit. The first card
  // then takes the trick.
  if (followers.length === 0 && isPairPlay(round)) return moves[0].owner;
  if (followers.length === 0 || followers.length > 3) {
    throw new Error(
      `moveSuitCards length is out of bounds: ${followers.length}; cards: [${cards}]; suit: ${Suit.toString(suit)}; ` +
        `round: ${round}; convention: ${round.convention.print()}`,
    );
  }
  return followers[
    winner(
      followers.map((move) => move.card),
      Suit.NO_TRUMP,
    )
  ].owner;
}

/** Returns the position of the card that takes the trick. The cards are given in the order played. */
export function winner(cards: readonly Card[], trump: Suit): number {
  let best = 0;
  for (let next = 1; next < cards.length; next++) {
    if (!beats(cards[best], cards[next], trump)) best = next;
  }
  return best;
}

/** Whether `card` still wins the trick after `later` has been played. */
export function beats(card: Card, later: Card, trump: Suit): boolean {
  if (card === later) throw new Error(`comparing same cards: ${Card.toString(card)}`);
  return Card.suit(card) === Card.suit(later) ? card > later : Card.suit(later) !== trump;
}

/** Computes `Round.tricks`. */
export function calcCurrentTricks(round: Round): readonly number[] {
  const tricks = [0, 0, 0, 0];
  round.skipRoundTricks.forEach((count, player) => {
    tricks[player] += count;
  });
  for (const { take } of round.turn_history) {
    if (take !== undefined) tricks[take]++;
  }

  const offer = round.acceptedOffer;
  if (round.isSkipped || !offer || offer.isGiveUp) return tricks;
  tricks[offer.target] += offer.contract;
  const others = isPairPlay(round)
    ? [offer.target === 0 ? otherLiveSeat(round) : 0]
    : [Player.after(offer.target), Player.after(offer.target, 2)];
  const rest = 10 - tricks.reduce((sum, count) => sum + count);
  for (let i = 0; i < rest; i++) tricks[others[i % others.length]]++;
  return tricks;
}
