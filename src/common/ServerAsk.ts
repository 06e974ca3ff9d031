import type { Card } from '../core/model/Card';
import type { OfferSerialized } from '../core/object/OfferSerialized';
import type { RoundStateSerialized } from '../core/object/RoundStateSerialized';

/**
 * A question from the server. Those that begin with `CLIENT_` are for the user. Those with `BOT_` ask the app
 * to work out a bot's answer; they are only sent if the server leaves its bots to the players' devices.
 */
export type ServerAsk =
  | {
      readonly type: 'BOT_BID';
      readonly round: RoundStateSerialized;
      /** The factor for the scores if this becomes an all-pass deal; 1 if it is left out. */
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
