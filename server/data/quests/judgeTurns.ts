import { RoundRecord } from '../../../src/common/data/RoundRecord';
import type { Card } from '../../../src/core/model/Card';
import { Convention } from '../../../src/core/model/Convention';
import type { RoundSnapshot } from '../../../src/core/model/RoundSnapshot';
import { AppError } from '../../../src/core/utils/AppError';
import * as StateUtils from '../../../src/core/utils/StateUtils';
import { countGivenAway, countTricks } from '../../../src/solver/countGivenAway';

/**
 * Replays the cards of an attempt at a quest. Returns the deal before the first card and after each card. The
 * attempt may have ended before the last trick. Throws if a card breaks the rules.
 */
export function playTurns(task: string, turns: readonly Card[]): readonly RoundSnapshot[] {
  const { now: start } = StateUtils.deserialize(RoundRecord.parse(task), Convention.createDefault('Sochi'));
  const positions = [start];
  for (const card of turns) {
    const position = positions.at(-1)!;
    if (!position.availableMoves.includes(card)) throw new AppError(422, 'The cards break the rules');
    positions.push(position.appendCard(card));
  }
  return positions;
}

/**
 * Counts the tricks that the defenders have forced the declarer to take. The app also sends the declarer's
 * cards, and a user could have chosen these badly on purpose. So tricks that the declarer gave away don't
 * count.
 */
export function countForcedTricks(positions: readonly RoundSnapshot[]): number {
  const end = positions.at(-1)!;
  const taken = end.tricks[end.player!]!;
  if (taken === 0) return 0;
  const givenAway = end.turns
    .map((card, i) => (positions[i]!.current === end.player ? countGivenAway(positions[i]!, card) : 0))
    .reduce((sum, tricks) => sum + tricks, 0);
  // If the attempt ended early, count only tricks that the declarer has already taken.
  return Math.max(0, Math.min(taken, taken + countTricks(end) - givenAway));
}
