import { Card } from '../../../model/Card';
import type { Player } from '../../../model/Player';
import type { RoundSnapshot } from '../../../model/RoundSnapshot';
import type { Suit } from '../../../model/Suit';
import * as PlayerUtils from '../../../utils/PlayerUtils';
import * as StatePlayerUtils from '../../../utils/StatePlayerUtils';

interface SuitSequenceInput {
  readonly round: RoundSnapshot;
  /** The player whose hand is guessed. */
  readonly vsPlayer: Player;
  /** The other player whose hand is hidden. This player gets the cards that remain after the guess. */
  readonly otherPlayer: Player;
  /** The talon cards that the current player has seen. */
  readonly talon: readonly Card[];
}

const ACE = 7;
const KING = 6;

/**
 * Makes up sequences: sets of cards of one suit that a hidden hand may have been dealt, sorted from low to
 * high. Lists only a few typical ones, some strong and some weak, because there would be far too many
 * combinations.
 */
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

  /**
   * Makes up a strong sequence for each length from 0 to `longest`: the ace and every second card below it
   * (queen, ten, eight), then the others, as far as the hand can hold them.
   */
  listStrong(suit: Suit, longest: number): Card[][] {
    return upTo(longest, (length) => this.createStrongHandSequence(suit, length));
  }

  /**
   * Makes up a weak sequence for each length from 0 to `longest`: low cards with gaps between them, such as 7
   * and 9. From three cards on, the sequence includes a high card, but the ace only if the hand must hold it.
   */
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
   * Starts a sequence with the cards that the hand must hold, even if there are more of them than `length`.
   * The returned function `add` adds a card if there is room for it and the hand can hold it. It returns
   * whether the card was added.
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
