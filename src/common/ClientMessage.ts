import type { OfferSerialized } from '../core/object/OfferSerialized';
import type { ClientReply } from './ClientReply';

/** From the client to the game server. */
export type ClientMessage =
  /** The user starts the game, or goes on to the next deal. */
  | { readonly type: 'CONFIRM' }
  | { readonly type: 'REPLY'; readonly data: ClientReply; readonly id: number }
  | { readonly type: 'OFFER'; readonly offer: OfferSerialized }
  /** A problem report. */
  | { readonly type: 'REPORT'; readonly description: string }
  | { readonly type: 'CHAT'; readonly text: string };
