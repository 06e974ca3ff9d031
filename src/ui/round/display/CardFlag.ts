/** A mark that a card's picture carries. */
export type CardFlag =
  /** After the deal: it came with the talon and was laid away. */
  | 'CARD_TALON_DROP'
  /** After the deal: it came with the talon and was kept. */
  | 'CARD_TALON'
  /** After the deal: it was laid away from the hand. */
  | 'CARD_DROP'
  /** Out of play. */
  | 'CARD_OUT'
  /** It won the trick. */
  | 'CARD_TAKE'
  | 'CARD_SELECTED'
  | 'NONE';
