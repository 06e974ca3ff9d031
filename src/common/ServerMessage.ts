import type { ServerAsk } from './ServerAsk';
import type { ServerPush } from './ServerPush';

/** From the game server: news, or a request that is answered by a reply with the same `id`. */
export type ServerMessage =
  | { readonly type: 'PUSH'; readonly data: ServerPush }
  | { readonly type: 'ASK'; readonly data: ServerAsk; readonly id: number };
