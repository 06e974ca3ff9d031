/** The kind of place where a card lies. */
export type CardPositionID =
  | { readonly type: 'START' | 'HOME' | 'DROP_LEFT' | 'DROP_RIGHT' | 'TALON' | 'REMOVE' }
  | { readonly type: 'TABLE'; readonly isExpanded: boolean };

export const CardPositionID = {
  /** The card is beyond the edge of the table, where cards enter. */
  START: { type: 'START' },
  /** The card is in the hand. */
  HOME: { type: 'HOME' },
  DROP_LEFT: { type: 'DROP_LEFT' },
  DROP_RIGHT: { type: 'DROP_RIGHT' },
  /** The card is in the trick. */
  TABLE: { type: 'TABLE', isExpanded: false },
  /** The card is in the trick, which is spread out. */
  TABLE_EXPANDED: { type: 'TABLE', isExpanded: true },
  TALON: { type: 'TALON' },
  /** The card is leaving the table. Any further move is ignored. */
  REMOVE: { type: 'REMOVE' },
} as const satisfies Record<string, CardPositionID>;
