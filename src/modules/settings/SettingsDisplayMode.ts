/** Where the user has opened the settings. Which ones are shown and which can be changed depends on it. */
export type SettingsDisplayMode =
  /** From the user's account. Only the settings of the interface are shown. */
  | 'DISPLAY_UI_ONLY'
  /** For offline games: from the home screen, or during a game. */
  | 'DISPLAY_SINGLE_DEFAULT'
  | 'DISPLAY_SINGLE_GAME'
  /** For an online table: before its game, or during it. */
  | 'DISPLAY_MULTIPLAYER_DEFAULT'
  | 'DISPLAY_MULTIPLAYER_GAME';
