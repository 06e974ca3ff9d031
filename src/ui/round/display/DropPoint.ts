/** One of the two slots for the drop, or `NONE` if a card is near neither of them. */
export type DropPoint = 'LEFT' | 'RIGHT' | 'NONE';
