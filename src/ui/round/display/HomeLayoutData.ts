/** The position of a card in its hand. */
export interface HomeLayoutData {
  /** The card's position in its row, starting at 0. */
  readonly index: number;
  /** Number of cards in the row. */
  readonly maxIndex: number;
  /**
   * The position of the card's suit among the suits of the hand or, if two hands share their rows, among all
   * four. Left out if the hand is hidden.
   */
  readonly suitIndex?: number;
  readonly suitTotal?: number;
}
