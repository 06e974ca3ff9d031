/** The key of a stored text. The common prefix keeps other strings from being used as keys by mistake. */
export type StoredKey = `dravik:${string}`;

export const StoredKey = {
  postfix: (key: StoredKey, suffix: string): StoredKey => `${key}${suffix}`,
};

/** All keys of stored data. They must not change, because existing users would lose their data. */
export const StorageKey = {
  KEY_GAME_STATE: 'dravik:game',
  /** The key for the statistics of an offline game begins with this text and ends with the game's id. */
  KEY_GAME_STATS: 'dravik:gamestats_',
  KEY_LAST_ACTIVITY: 'dravik:last_activity',
  KEY_ENERGY: 'dravik:energy',
  KEY_REWARD: 'dravik:reward',
  KEY_LAST_TIP: 'dravik:last_tip',
  KEY_LAST_CHANGELOG: 'dravik:last_changelog',
  KEY_ANALYTICS: 'dravik:analytics',
  KEY_PRO_TIP: 'dravik:pro_tip',
  KEY_SETTINGS: 'dravik:settings',
  KEY_ADS_ANALYTICS: 'dravik:ads_analytics',
  KEY_TOKEN: 'dravik:token',
  KEY_SESSION_OWNER: 'dravik:session_owner',
  KEY_SERVER_CLOCK: 'dravik:server_clock',
  /** The tokens of ended sessions that the server hasn't been told about yet. */
  KEY_ENDED_SESSIONS: 'dravik:ended_sessions',
  /** The id of the room of the last online table. */
  KEY_ROOM: 'dravik:room',
  /** The id of the user who sat at the last online table. Older apps didn't store it. */
  KEY_ROOM_OWNER: 'dravik:room_owner',
  /** Problem reports about online tables that the server hasn't received yet. */
  KEY_REPORTS: 'dravik:reports',
  KEY_INVITATION: 'dravik:invitation',
  KEY_LEAGUE_LAST: 'dravik:league_last',
  KEY_NOTIFICATION_EXPLAIN: 'dravik:notification_explain',
  KEY_NOTIFICATION_ALARM_EXPLAIN: 'dravik:notification_alarm_explain',
  KEY_BOT_LEVEL_EXPLAIN: 'dravik:bot_level_explain',
  KEY_PRO_UNLOCKED_EXPLAIN: 'dravik:pro_unlocked_explain',
  KEY_PRO_ENTER_EXPLAIN: 'dravik:pro_enter_explain',
  KEY_LEAGUE_EXPLAIN: 'dravik:league_explain',
  // The app appends the user's id to the next five keys. Older apps stored data without an id.
  KEY_DAILY_QUEST_ACTIVE_DATA: 'dravik:daily_quest_data',
  KEY_DAILY_QUEST_SHOWN: 'dravik:daily_quest_shown',
  KEY_DAILY_QUEST_ACTIVE_ROUND: 'dravik:daily_quest_round',
  KEY_DAILY_QUEST_AVAILABLE: 'dravik:daily_quest_available',
  KEY_DAILY_QUEST_FETCH_AVAILABLE: 'dravik:daily_quest_fetch_available',
  /** Only written by older apps: whether the user has seen the result of the last quest. */
  KEY_DAILY_QUEST_CONFIRMED: 'dravik:daily_quest_confirmed',
  KEY_DAILY_QUEST_LIST_CACHE: 'dravik:daily_quest_list_cache',
  KEY_DAILY_QUEST_DATA_CACHE: 'dravik:daily_quest_data_cache',
} as const satisfies Record<string, StoredKey>;
