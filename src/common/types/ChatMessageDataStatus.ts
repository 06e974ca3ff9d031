/** What the chat of a match tells about a user. */
export type ChatMessageDataStatus =
  'ONLINE' | 'AWAY' | 'OFFLINE' | 'BOT_REPLACED' | 'CHAT_ENABLED' | 'CHAT_DISABLED';
