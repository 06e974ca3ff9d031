/** The screens by the names under which they are registered, navigated to and reported. */
export type ScreenID =
  | 'HOME'
  | 'ABOUT'
  | 'GAME'
  | 'POOL'
  | 'SETTINGS'
  | 'SETTINGS_DEEP'
  | 'STATS_SINGLE'
  | 'WOF'
  | 'GAME_TUTORIAL'
  | 'DAILY_QUEST_GAME'
  | 'CLIENT_LOBBY'
  | 'CLIENT_MATCH'
  | 'CLIENT_POOL'
  | 'CLIENT_SETTINGS'
  | 'CLIENT_SETTINGS_DEEP';
