import type { ServerAsk } from './ServerAsk';
import type { ServerPush } from './ServerPush';

/**
 * A message from the server to the app at a table: news, or a question, whose answer carries the same `id`.
 */
export type ServerMessage =
  | { readonly type: 'PUSH'; readonly data: ServerPush }
  | { readonly type: 'ASK'; readonly data: ServerAsk; readonly id: number };
