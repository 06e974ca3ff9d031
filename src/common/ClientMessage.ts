import type { OfferSerialized } from '../core/object/OfferSerialized';
import type { ClientReply } from './ClientReply';

/** A message from the app to the table on the server. */
export type ClientMessage =
  /** The user is ready for the game to start or for the next deal, or takes over from the bot. */
  | { readonly type: 'CONFIRM' }
  /** The answer to the `ServerMessage` of type "ASK" that has the same `id`. */
  | { readonly type: 'REPLY'; readonly data: ClientReply; readonly id: number }
  | { readonly type: 'OFFER'; readonly offer: OfferSerialized }
  /** A problem report. */
  | { readonly type: 'REPORT'; readonly description: string }
  | { readonly type: 'CHAT'; readonly text: string };
