/** What kind of place a card has. */
export type CardPositionID =
  | { readonly type: 'START' | 'HOME' | 'DROP_LEFT' | 'DROP_RIGHT' | 'TALON' | 'REMOVE' }
  | { readonly type: 'TABLE'; readonly isExpanded: boolean };

export const CardPositionID = {
  /** Off the table. */
  START: { type: 'START' },
  /** In the hand. */
  HOME: { type: 'HOME' },
  DROP_LEFT: { type: 'DROP_LEFT' },
  DROP_RIGHT: { type: 'DROP_RIGHT' },
  /** Played. */
  TABLE: { type: 'TABLE', isExpanded: false },
  /** Played, while the trick is spread. */
  TABLE_EXPANDED: { type: 'TABLE', isExpanded: true },
  TALON: { type: 'TALON' },
  /** Leaving the table for good. */
  REMOVE: { type: 'REMOVE' },
} as const satisfies Record<string, CardPositionID>;
