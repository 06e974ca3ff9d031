import type { Player } from '../../../core/model/Player';

/** A player's vote on an offer. */
export interface OfferResponse {
  readonly player: Player;
  readonly agree: boolean;
}
