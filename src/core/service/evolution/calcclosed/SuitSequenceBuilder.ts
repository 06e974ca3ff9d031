import { Card } from '../../../model/Card';
import type { Player } from '../../../model/Player';
import type { RoundSnapshot } from '../../../model/RoundSnapshot';
import type { Suit } from '../../../model/Suit';
import * as PlayerUtils from '../../../utils/PlayerUtils';
import * as StatePlayerUtils from '../../../utils/StatePlayerUtils';

interface SuitSequenceInput {
  readonly round: RoundSnapshot;
  /** Whose hand is guessed. */
  readonly vsPlayer: Player;
  /** Who holds the third hand. */
  readonly otherPlayer: Player;
  /** The talon's cards, as far as the player to move has seen them. */
  readonly talon: readonly Card[];
}

const ACE = 7;
const KING = 6;

/** Cards of one suit, ascending, that a hidden hand may have been dealt. */
export class SuitSequenceBuilder {
  readonly #mustHold: (card: Card) => boolean;
  readonly #canHold: (card: Card) => boolean;

  constructor({ round, vsPlayer, otherPlayer, talon }: SuitSequenceInput) {
    const other = StatePlayerUtils.getHand(round, otherPlayer);
    const moved = PlayerUtils.getMovedCards(vsPlayer, round, true);
    const elsewhere = [
      ...talon,
      ...StatePlayerUtils.getDeal(round, round.current),
      ...PlayerUtils.getMovedCards(otherPlayer, round, true),
    ];
    this.#canHold = (card) => !elsewhere.includes(card);
    this.#mustHold = (card) =>
      this.#canHold(card) && !round.talon.includes(card) && (moved.includes(card) || other.isCardOut(card));
  }

  /** Strong sequences of up to so many cards: headed by the ace, every other card from there down. */
  listStrong(suit: Suit, longest: number): Card[][] {
    return upTo(longest, (length) => this.createStrongHandSequence(suit, length));
  }

  /** Weak ones: no ace, one high card among three or more, every other card from the seven up. */
  listWeak(suit: Suit, longest: number): Card[][] {
    return upTo(longest, (length) => this.createWeakHandSequence(suit, length));
  }

  createStrongHandSequence(suit: Suit, length: number): Card[] {
    const { cards, add } = this.#start(suit, length);
    for (let face = ACE; face >= 0; face--) {
      if (face !== ACE && face !== 0 && cards.length > 0) face--;
      add(face);
    }
    for (let face = ACE; face >= 0; face--) add(face);
    return cards.sort((a, b) => a - b);
  }

  createWeakHandSequence(suit: Suit, length: number): Card[] {
    const { cards, add } = this.#start(suit, length);
    for (let face = KING; length > 2 && face >= 0; face--) if (add(face)) break;
    let isAdded = false;
    for (let face = 0; face <= KING; face++) {
      if (face < KING && isAdded) face++;
      isAdded = add(face);
    }
    for (let face = 0; face <= KING; face++) add(face);
    return cards.sort((a, b) => a - b);
  }

  /**
   * A sequence with what the hand must hold of the suit, be it more than asked for. `add` tells whether there was
   * room for the card and it fits.
   */
  #start(suit: Suit, length: number) {
    const cards = Card.ofSuit(Card.CARDS, suit).filter(this.#mustHold);
    const add = (face: number): boolean => {
      const card = suit * 10 + face;
      if (cards.length >= length || cards.includes(card) || !this.#canHold(card)) return false;
      cards.push(card);
      return true;
    };
    return { cards, add };
  }
}

const upTo = <T>(last: number, create: (length: number) => T): T[] =>
  Array.from({ length: last + 1 }, (_, length) => create(length));
