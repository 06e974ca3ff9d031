/** One of the two slots for the drop. */
export type DropPoint = 'LEFT' | 'RIGHT' | 'NONE';
