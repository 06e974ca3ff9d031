import type { Bid } from '../../../core/model/Bid';
import type { BidReply } from '../../../core/model/BidReply';
import type { Drop } from '../../../core/model/Drop';
import type { Move } from '../../../core/model/Move';
import type { Offer } from '../../../core/model/Offer';
import type { Signal } from '../../../core/utils/Signal';
import type { OfferResponse } from './OfferResponse';

/**
 * Asks for the next decision of the seat to act. `signal` is aborted when the answer isn't needed any more.
 */
export type Question<T> = (signal?: AbortSignal) => Promise<T>;

/**
 * Answers the questions of a deal. `RoundRun` asks them one by one, always for the seat that has to act, and
 * doesn't know where the answer comes from:
 *
 * - `UserProvider` waits for the user's screen.
 * - `BotProvider` lets a bot think.
 * - `ProviderSwitcher` passes each question on to one of these two.
 * - On the server, `server/rooms/Deal.ts` asks the players' devices.
 *
 * Instead of answering, a player may make an offer to end the deal. The others then vote on it while the
 * question stays open. If they reject it, the user can still answer, while a bot is asked again.
 */
export interface IPlayerProvider {
  readonly provideBid: Question<Bid>;
  readonly provideDrop: Question<Drop>;
  /** Asks the declarer for the contract. */
  readonly provideBidFinal: Question<Bid>;
  readonly provideBidReply: Question<BidReply>;
  /** Asks for open (true) or closed whist (false). */
  readonly providePhaseOpen: Question<boolean>;
  readonly provideMove: Question<Move>;
  /** Resolves when the player has seen what just happened on the table. */
  readonly provideConfirm: () => Promise<void>;
  /**
   * Collects the votes on an offer from the players for whom this provider answers. Leaves out those who have
   * already voted.
   */
  readonly provideOfferResponse: (offer: Offer) => Promise<readonly OfferResponse[]>;
  /** Emits the offers that players make, including give-ups. */
  readonly offerSignal: Pick<Signal<Offer>, 'listen'>;
}
