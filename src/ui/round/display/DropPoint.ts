/** A place for one of the two cards that the declarer lays away. */
export type DropPoint = 'LEFT' | 'RIGHT' | 'NONE';
