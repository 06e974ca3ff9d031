/** The position of a player's speech bubble along that player's edge of the table. `NONE`: no bubble. */
export type CalloutAlign = 'LEFT' | 'RIGHT' | 'CENTER' | 'TOP' | 'BOTTOM' | 'NONE';
