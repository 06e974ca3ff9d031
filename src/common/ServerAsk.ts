import type { Card } from '../core/model/Card';
import type { OfferSerialized } from '../core/object/OfferSerialized';
import type { RoundStateSerialized } from '../core/object/RoundStateSerialized';

/** A request of the game server: `BOT_` for a seat whose bot this client computes, `CLIENT_` for the user. */
export type ServerAsk =
  | {
      readonly type: 'BOT_BID';
      readonly round: RoundStateSerialized;
      /** What the scores of an all-pass deal are multiplied by; 1 when absent. */
      readonly passMultiplier?: number | null;
    }
  | {
      readonly type: 'BOT_BID_REPLY' | 'BOT_BID_FINAL' | 'BOT_PHASE_OPEN' | 'BOT_DROP' | 'BOT_MOVE';
      readonly round: RoundStateSerialized;
    }
  | {
      readonly type: 'BOT_OFFER_RESPONSE';
      readonly round: RoundStateSerialized;
      readonly offer: OfferSerialized;
    }
  | {
      readonly type:
        | 'CLIENT_BID'
        | 'CLIENT_BID_REPLY'
        | 'CLIENT_BID_FINAL'
        | 'CLIENT_PHASE_OPEN'
        | 'CLIENT_DROP'
        | 'CLIENT_CONFIRM'
        | 'PING';
    }
  | { readonly type: 'CLIENT_MOVE'; readonly availableCards: readonly Card[] }
  | { readonly type: 'CLIENT_OFFER_RESPONSE'; readonly offer: OfferSerialized };
