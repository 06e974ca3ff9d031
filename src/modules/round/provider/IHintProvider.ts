import type { Offer } from '../../../core/model/Offer';
import type { Player } from '../../../core/model/Player';
import type { BidEstimate } from '../../../core/service/trade/BidEstimate';
import type { PhaseOpenEstimate, ReplyEstimate } from '../../../core/service/trade/ReplyEstimate';
import type { DropEstimate } from './DropEstimate';
import type { Question } from './IPlayerProvider';
import type { MoveHint } from './MoveHint';
import type { OfferResponseEstimate } from './OfferResponseEstimate';

/**
 * Decides for the seat to act and gives the reasons. Each level of bots has a class of its own:
 * `EasyHintProvider`, `HintProvider` (NORMAL), `HardHintProvider` and `CheatHintProvider`. `BotProvider`
 * plays these decisions, and `HintModel` shows them to the user as advice.
 */
export interface IHintProvider {
  readonly provideBid: Question<BidEstimate>;
  readonly provideDrop: Question<DropEstimate>;
  readonly provideBidFinal: Question<BidEstimate>;
  readonly provideBidReply: Question<ReplyEstimate>;
  readonly providePhaseOpen: Question<PhaseOpenEstimate>;
  readonly provideMove: Question<MoveHint>;
  readonly provideOfferResponse: (player: Player, offer: Offer) => Promise<OfferResponseEstimate>;
}
