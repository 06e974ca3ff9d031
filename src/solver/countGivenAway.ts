import type { Card } from '../core/model/Card';
import type { RoundSnapshot } from '../core/model/RoundSnapshot';
import { BSRequest } from '../core/service/bs/BSRequest';
import { parsePosition } from './Position';
import { search } from './Search';

/**
 * Counts the tricks that a legal card costs the declarer or the defenders, whoever plays it, if all hands are
 * open and everybody goes on perfectly. Not for all-pass play, where everybody plays for themselves. Solves
 * two positions right here, not in a worker.
 */
export function countGivenAway(round: RoundSnapshot, card: Card): number {
  const declarer = round.player!;
  const next = round.appendCard(card);
  const taken = next.tricks[declarer]! - round.tricks[declarer]!;
  // The difference is negative for a mistake of the declarer and positive for one of the defenders. Only its
  // size matters.
  return Math.abs(taken + countTricks(next) - countTricks(round));
}

/** How many of the remaining tricks the declarer takes if everybody plays perfectly. */
export const countTricks = (round: RoundSnapshot): number =>
  search(parsePosition(new BSRequest(round).bsArgument)).tricks;
