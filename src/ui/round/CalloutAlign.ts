/** Where on their edge of the table a player's speech bubble is. `NONE` means that they have none. */
export type CalloutAlign = 'LEFT' | 'RIGHT' | 'CENTER' | 'TOP' | 'BOTTOM' | 'NONE';
