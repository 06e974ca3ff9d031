import type { Bid } from '../../../core/model/Bid';
import type { BidReply } from '../../../core/model/BidReply';
import type { Drop } from '../../../core/model/Drop';
import type { Move } from '../../../core/model/Move';
import type { Offer } from '../../../core/model/Offer';
import type { Signal } from '../../../core/utils/Signal';
import type { OfferResponse } from './OfferResponse';

/** A question to the seat to act. Whoever asks may call it off; then nobody waits for the answer. */
export type Question<T> = (signal?: AbortSignal) => Promise<T>;

/**
 * Answers for a seat, with what is played. It may make an offer in place of an answer, which then never comes: the
 * deal ends by the offer, or the question is asked again.
 */
export interface IPlayerProvider {
  readonly provideBid: Question<Bid>;
  readonly provideDrop: Question<Drop>;
  /** The contract. */
  readonly provideBidFinal: Question<Bid>;
  readonly provideBidReply: Question<BidReply>;
  /** Open (true) or closed whist. */
  readonly providePhaseOpen: Question<boolean>;
  readonly provideMove: Question<Move>;
  /** The seat has seen what happened. */
  readonly provideConfirm: () => Promise<void>;
  /** The votes of those for whom this provider speaks and who have not voted yet. */
  readonly provideOfferResponse: (offer: Offer) => Promise<readonly OfferResponse[]>;
  /** Proposals to settle the deal, and give-ups. */
  readonly offerSignal: Pick<Signal<Offer>, 'listen'>;
}
