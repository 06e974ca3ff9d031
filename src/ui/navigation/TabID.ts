/** The tabs of the home screen. `NONE`: none has been chosen yet. */
export type TabID = 'NONE' | 'STARTUP' | 'MULTIPLAYER' | 'SINGLE' | 'DAILYQUEST';
