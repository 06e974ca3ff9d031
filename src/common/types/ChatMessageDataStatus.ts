/** Changes of a player's status that the chat of a table reports. */
export type ChatMessageDataStatus =
  'ONLINE' | 'AWAY' | 'OFFLINE' | 'BOT_REPLACED' | 'CHAT_ENABLED' | 'CHAT_DISABLED';
