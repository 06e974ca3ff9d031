/** The kind of place where a card lies. */
export type CardPositionID =
  | { readonly type: 'START' | 'HOME' | 'DROP_LEFT' | 'DROP_RIGHT' | 'TALON' | 'REMOVE' }
  | { readonly type: 'TABLE'; readonly isExpanded: boolean };

export const CardPositionID = {
  /** Beyond the edge of the table, where cards enter. */
  START: { type: 'START' },
  /** In the hand. */
  HOME: { type: 'HOME' },
  DROP_LEFT: { type: 'DROP_LEFT' },
  DROP_RIGHT: { type: 'DROP_RIGHT' },
  /** In the trick. */
  TABLE: { type: 'TABLE', isExpanded: false },
  /** In the trick, while this is spread out. */
  TABLE_EXPANDED: { type: 'TABLE', isExpanded: true },
  TALON: { type: 'TALON' },
  /** On its way off the table. The card takes no other place after this. */
  REMOVE: { type: 'REMOVE' },
} as const satisfies Record<string, CardPositionID>;
