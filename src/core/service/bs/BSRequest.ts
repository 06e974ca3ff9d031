import type { Card } from '../../model/Card';
import type { Player } from '../../model/Player';
import type { RoundSnapshot } from '../../model/RoundSnapshot';
import { Suit } from '../../model/Suit';
import { BSResult } from './BSResult';

const SLOTS = 52;

/** A position of a deal to be solved. */
export class BSRequest {
  /** What each player holds, the cards on the table included. */
  readonly cards0: readonly Card[];
  readonly cards1: readonly Card[];
  readonly cards2: readonly Card[];
  /** In the order played. */
  readonly cards_table: readonly Card[];
  readonly trump: Suit;
  /** Who leads the open trick. */
  readonly firstmove: Player;
  /** Whose tricks are counted. */
  readonly player: Player;
  /** The player avoids tricks: misère and all-pass. */
  readonly mizer: boolean;
  /** Who is to move. */
  readonly current: Player;

  constructor(readonly state: RoundSnapshot) {
    const { current, current_bid, turn_history, first_round, table_cards } = state;
    const trick = turn_history.at(-1);
    const isOpen = trick !== undefined && trick.take === undefined;

    [this.cards0, this.cards1, this.cards2] = state.hands.map(({ hand }) => hand) as [Card[], Card[], Card[]];
    this.cards_table = isOpen ? table_cards : [];
    this.trump = current_bid.bs === -1 ? Suit.NO_TRUMP : current_bid.bs;
    this.firstmove = isOpen ? trick.first : trick ? current : first_round;
    this.player = state.player ?? current;
    this.mizer = current_bid.is_misere || current_bid.is_pass;
    this.current = current;
  }

  /**
   * The position as text, by which it is also cached: a digit for each card, by suits of 13 from the ace down
   * (its holder's seat + 1, and 4 more on the table), then trump, leader, player and the misère flag.
   */
  get bsArgument(): string {
    const digits = new Uint8Array(SLOTS);
    [this.cards0, this.cards1, this.cards2].forEach((cards, seat) => {
      for (const card of cards) digits[BSResult.cardToLongCard(card)] = seat + 1;
    });
    for (const card of this.cards_table) {
      const slot = BSResult.cardToLongCard(card);
      if (digits[slot] !== 0) digits[slot]! += 4;
    }
    return `${digits.join('')}${this.trump}${this.firstmove + 1}${this.player + 1}${this.mizer ? 1 : 0}`;
  }
}
