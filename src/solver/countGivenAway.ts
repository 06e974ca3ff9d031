import type { Card } from '../core/model/Card';
import type { RoundSnapshot } from '../core/model/RoundSnapshot';
import { BSRequest } from '../core/service/bs/BSRequest';
import { parsePosition } from './Position';
import { search } from './Search';

/**
 * Counts how many tricks a legal card costs whoever plays it, the declarer or the defenders. All hands must
 * be known, and everybody is assumed to play perfectly afterwards. Not for all-pass play, where everybody
 * plays for themselves. Solves two positions in the calling thread, not in a worker.
 */
export function countGivenAway(round: RoundSnapshot, card: Card): number {
  const declarer = round.player!;
  const next = round.appendCard(card);
  const taken = next.tricks[declarer]! - round.tricks[declarer]!;
  // A mistake can lower or raise the declarer's number of tricks. On a misère, the declarer's own mistakes
  // raise it.
  return Math.abs(taken + countTricks(next) - countTricks(round));
}

/** How many of the remaining tricks the declarer takes if everybody plays perfectly. */
export const countTricks = (round: RoundSnapshot): number =>
  search(parsePosition(new BSRequest(round).bsArgument)).tricks;
