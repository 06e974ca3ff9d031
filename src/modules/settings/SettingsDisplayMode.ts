/** From where the settings are looked at: that decides which are shown and which can be changed. */
export type SettingsDisplayMode =
  /** From an account: the interface alone. */
  | 'DISPLAY_UI_ONLY'
  /** Offline play, from the home screen or from the game. */
  | 'DISPLAY_SINGLE_DEFAULT'
  | 'DISPLAY_SINGLE_GAME'
  /** An online table, while it is set up or played at. */
  | 'DISPLAY_MULTIPLAYER_DEFAULT'
  | 'DISPLAY_MULTIPLAYER_GAME';
