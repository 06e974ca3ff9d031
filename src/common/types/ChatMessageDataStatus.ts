/** Changes of a player's status that the chat of a table reports. The server never sends the last two. */
export type ChatMessageDataStatus =
  'ONLINE' | 'AWAY' | 'OFFLINE' | 'BOT_REPLACED' | 'CHAT_ENABLED' | 'CHAT_DISABLED';
