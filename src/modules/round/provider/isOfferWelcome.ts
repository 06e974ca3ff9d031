import type { Offer } from '../../../core/model/Offer';
import type { Player } from '../../../core/model/Player';
import type { Round } from '../../../core/model/Round';

/**
 * Whether an offer is at least as good for the voter as playing on. An offer fixes how many of the remaining
 * tricks one player gets. If the deal went on, that player would take between `least` and `most`.
 */
export function isOfferWelcome(
  round: Pick<Round, 'is_misere' | 'is_allpass'>,
  voter: Player,
  { contract, target }: Offer,
  least: number,
  most: number,
): boolean {
  const wantsTricks = (voter === target) !== (round.is_misere || round.is_allpass);
  return wantsTricks ? contract >= most : contract <= least;
}
