/**
 * The tabs of the home screen. With `NONE`, it is empty, because the app is still choosing or loading one.
 */
export type TabID = 'NONE' | 'STARTUP' | 'MULTIPLAYER' | 'SINGLE' | 'DAILYQUEST';
