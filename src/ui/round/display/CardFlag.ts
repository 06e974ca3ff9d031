/** A mark on the picture of a card. */
export type CardFlag =
  /** After the deal: the card came from the talon and was put into the drop. */
  | 'CARD_TALON_DROP'
  /** After the deal: the card came from the talon and isn't in the drop. Its picture has no mark. */
  | 'CARD_TALON'
  /** After the deal: the card was dealt to the declarer and put into the drop. */
  | 'CARD_DROP'
  /** The declarer of a misère can no longer hold this card. */
  | 'CARD_OUT'
  /** The card won the trick. */
  | 'CARD_TAKE'
  | 'CARD_SELECTED'
  | 'NONE';
