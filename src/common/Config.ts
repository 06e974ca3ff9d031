/** What the app and its servers have agreed on. */
export const Config = {
  /** Types of room messages: the game's, the order to leave, an administrator's. */
  MESSAGE_TYPE_DEFAULT: 'd',
  MESSAGE_TYPE_TERMINATE: 't',
  MESSAGE_TYPE_ADMIN: 'a',
  /** The rating from which a player belongs to the professional league. */
  PRESTIGE_RATING: 2000,
} as const;
