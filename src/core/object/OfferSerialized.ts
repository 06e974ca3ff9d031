import type { Player } from '../model/Player';

/** An offer as stored and sent. The fields are listed in the order in which they are written. */
export interface OfferSerialized {
  readonly acceptedBy: readonly Player[];
  readonly contract: number;
  readonly displayContract: number;
  readonly isGiveUp: boolean;
  readonly owner: Player;
  readonly rejectedBy: readonly Player[];
  readonly requiredAccept: readonly Player[];
  readonly target: Player;
  readonly turn: number;
}
