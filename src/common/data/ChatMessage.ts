import { type JsonType, jsonType, type ValueOf } from '../json/JsonType';
import { date, int, text } from '../json/kinds';
import { record } from '../json/record';
import { names, union } from '../json/union';
import type { ChatMessageData } from '../types/ChatMessageData';

/** Accepts only values that are written as a JSON text. The error message quotes all others in full. */
const textOnly = <T>(type: JsonType<T>): JsonType<T> =>
  jsonType((reader) => {
    reader.skipSpace();
    const start = reader.position;
    if (reader.text[start] === '"') return type.read(reader);
    reader.skipAnyValue();
    return reader.rejectValue(`Cannot process ${reader.text.slice(start, reader.position)}`);
  }, type.write);

const Content: JsonType<ChatMessageData> = union({
  TEXT: { v: text },
  STATUS: {
    v: textOnly(names(['ONLINE', 'AWAY', 'OFFLINE', 'BOT_REPLACED', 'CHAT_ENABLED', 'CHAT_DISABLED'])),
  },
  ANNOUNCE: { v: textOnly(union({ RESTART_IMMINENT: {} })) },
});

/** An entry in the chat of a table. */
export const ChatMessage = record({
  created: date,
  data: Content,
  /** The user who wrote the text or whose status has changed, or 0 if the entry is an announcement. */
  user: int,
});
export type ChatMessage = ValueOf<typeof ChatMessage>;
