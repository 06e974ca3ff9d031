import * as CountService from '../../generator/CountService';
import { Card } from '../../model/Card';
import type { Convention } from '../../model/Convention';
import { Suit } from '../../model/Suit';
import type { HandWeight } from './HandWeight';

const ACES: readonly Card[] = [7, 17, 27, 37];

export const hasAllAces = (cards: readonly Card[]): boolean => ACES.every((ace) => cards.includes(ace));

/** Estimates the tricks of a hand. `first` means that the hand itself leads each suit. */
export function calcHandWeight(cards: readonly Card[], first: boolean): HandWeight {
  const suits = Suit.ALL.map((suit) => CountService.calc_suit(Card.ofSuit(cards, suit), [], first));
  return {
    take_mean: suits.reduce((sum, suit) => sum + suit.take_mean, 0),
    drop_mean: suits.reduce((sum, suit) => sum + suit.drop_mean, 0),
    suits,
  };
}

/**
 * Estimates how many tricks the talon will add to a hand: 1.5 times what one unseen card adds on average,
 * rounded down to a quarter.
 */
export function getTalonWeight(cards: readonly Card[], first: boolean): number {
  const take = (suit: readonly Card[]) => CountService.calc_suit(suit, [], first).take_mean;
  const unseen = Card.CARDS.filter((card) => !cards.includes(card));
  const suits = Suit.ALL.map((suit) => Card.ofSuit(cards, suit));
  const bases = suits.map(take);
  const gain = unseen.reduce((sum, card) => {
    const suit = Card.suit(card);
    return sum + take([...suits[suit], card]) - bases[suit];
  }, 0);
  return Math.floor((gain / unseen.length) * 1.5 * 4) / 4;
}

/**
 * Whether a hand is good enough for a misère: it expects to take no more than `limit` tricks, and has the
 * seven of every suit in which it holds at least two cards.
 */
export function isCleanMisere(cards: readonly Card[], limit = 0, first = false): boolean {
  let tricks = 0;
  for (const suit of Suit.ALL) {
    const held = Card.ofSuit(cards, suit);
    if (held.length > 1 && Card.face(Math.min(...held)) > 0) return false;
    tricks += CountService.calc_suit(held, [], first).drop_mean;
  }
  return tricks <= limit;
}

/** Estimates what a failed contract costs the declarer, in whists. 0 if `tricks` are enough for it. */
export function getWhistsLostForContract(tricks: number, contract: number, convention: Convention): number {
  if (tricks >= contract) return 0;
  const { heapToWhist, numPlayers } = convention;
  const short = contract - tricks;
  const heap = convention.contractTrickToHeap[contract] * heapToWhist;
  const whist = convention.contractTrickToWhist[contract];
  if (convention.pass_soft_exit && short >= 3) return 3 * heap;
  return short * heap + (10 - tricks) * whist + (short * whist * (numPlayers - 1)) / numPlayers;
}

/** What an all-pass deal costs a player compared with the others' average, in whists. Negative for a gain. */
export function getWhistsLostForAllpass(tricks: number, multiplier: number, convention: Convention): number {
  const { numPlayers, heapToWhist, passoutTrickToWhist, passoutTrickToHeap } = convention;
  const perTrick = passoutTrickToWhist > 0 ? passoutTrickToWhist : passoutTrickToHeap * heapToWhist;
  const perPool = (convention.passoutTrickToPool * convention.poolToWhist) / numPlayers;
  const pool = tricks === 0 ? -2 : Math.max(tricks - 8, 0);
  const others = (10 - tricks) / (numPlayers - 1);
  return (pool * perPool + (tricks - others) * perTrick) * multiplier;
}
