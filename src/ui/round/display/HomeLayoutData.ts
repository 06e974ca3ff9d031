/** A card's place in its hand. */
export interface HomeLayoutData {
  /** In its row. */
  readonly index: number;
  /** Cards in the row. */
  readonly maxIndex: number;
  /** The place of its suit among the hand's suits. Absent for a hand that lies face down. */
  readonly suitIndex?: number;
  readonly suitTotal?: number;
}
