import type { Card } from '../core/model/Card';
import type { RoundSnapshot } from '../core/model/RoundSnapshot';
import { BSRequest } from '../core/service/bs/BSRequest';
import { parsePosition } from './Position';
import { search } from './Search';

/**
 * The tricks that a legal card costs the side of who plays it, when all hands lie open and everybody goes on with his
 * best cards. It solves two positions, on the spot; all-pass play, where everybody is against everybody, has no sides.
 */
export function countGivenAway(round: RoundSnapshot, card: Card): number {
  const declarer = round.player!;
  const next = round.appendCard(card);
  const taken = next.tricks[declarer]! - round.tricks[declarer]!;
  // What he must take counts for a misère and against every other contract.
  return Math.abs(taken + countTricks(next) - countTricks(round));
}

/** What the declarer still takes when everybody plays well. */
export const countTricks = (round: RoundSnapshot): number =>
  search(parsePosition(new BSRequest(round).bsArgument)).tricks;
