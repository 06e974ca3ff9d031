/** Where along its edge of the table a seat's bubble stands. A seat with `NONE` has no bubble. */
export type CalloutAlign = 'LEFT' | 'RIGHT' | 'CENTER' | 'TOP' | 'BOTTOM' | 'NONE';
