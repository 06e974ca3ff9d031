import type { Card } from '../core/model/Card';
import type { Player } from '../core/model/Player';

/** The app's answer to a `ServerAsk`. Bids, and the defenders' replies to them, are in their text form. */
export type ClientReply =
  | { readonly type: 'BID' | 'BID_REPLY' | 'BID_FINAL'; readonly bid: string }
  | { readonly type: 'PHASE_OPEN'; readonly isOpen: boolean }
  | { readonly type: 'DROP'; readonly cards: readonly Card[] }
  | { readonly type: 'MOVE'; readonly card: Card }
  | {
      readonly type: 'OFFER_RESPONSE';
      readonly r: readonly { readonly player: Player; readonly agree: boolean }[];
    }
  | { readonly type: 'CONFIRM' | 'PONG' };
