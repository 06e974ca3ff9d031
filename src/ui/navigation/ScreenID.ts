/** The names of the screens. Analytics use them, too. */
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
