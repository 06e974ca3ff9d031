import type { Card } from '../../model/Card';
import type { Player } from '../../model/Player';
import type { RoundSnapshot } from '../../model/RoundSnapshot';
import { Suit } from '../../model/Suit';
import { BSResult } from './BSResult';

const SLOTS = 52;

/** A position for the solver. */
export class BSRequest {
  /** The cards of seats 0, 1 and 2, including those that they have played to the current trick. */
  readonly cards0: readonly Card[];
  readonly cards1: readonly Card[];
  readonly cards2: readonly Card[];
  /** The cards on the table, in the order in which they were played. */
  readonly cards_table: readonly Card[];
  readonly trump: Suit;
  /** The seat that leads the current trick. */
  readonly firstmove: Player;
  /** The seat whose tricks the solver counts. */
  readonly player: Player;
  /** Whether `player` wants as few tricks as possible, as in a misère or an all-pass deal. */
  readonly mizer: boolean;
  /** The seat that has to play a card. */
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
   * The position as text, which also identifies it in the cache. There is a digit for each of 52 cards, 13 in
   * a suit from the ace down: 0 if nobody holds the card, otherwise the holder's seat plus 1, and another 4
   * if it lies on the table. Four digits follow for `trump`, `firstmove`, `player` and `mizer`.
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
