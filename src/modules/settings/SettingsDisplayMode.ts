/** Where the user has opened the settings. This decides which settings are shown and which can be changed. */
export type SettingsDisplayMode =
  /** Settings opened from the user's account. Only those of the interface are shown. */
  | 'DISPLAY_UI_ONLY'
  /** Settings of offline games, opened from the home screen (DEFAULT) or during a game (GAME). */
  | 'DISPLAY_SINGLE_DEFAULT'
  | 'DISPLAY_SINGLE_GAME'
  /** Settings of an online table, opened before its game (DEFAULT) or during it (GAME). */
  | 'DISPLAY_MULTIPLAYER_DEFAULT'
  | 'DISPLAY_MULTIPLAYER_GAME';
