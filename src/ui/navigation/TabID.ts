/** The tabs of the home screen. `NONE` while the app is still choosing or loading one. */
export type TabID = 'NONE' | 'STARTUP' | 'MULTIPLAYER' | 'SINGLE' | 'DAILYQUEST';
