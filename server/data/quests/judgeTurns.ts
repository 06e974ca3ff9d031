import { RoundRecord } from '../../../src/common/data/RoundRecord';
import type { Card } from '../../../src/core/model/Card';
import { Convention } from '../../../src/core/model/Convention';
import { AppError } from '../../../src/core/utils/AppError';
import * as StateUtils from '../../../src/core/utils/StateUtils';

/** The tricks that the misère player has taken when these cards have been played, also if the deal goes on. */
export function judgeTurns(task: string, turns: readonly Card[]): number {
  const round = StateUtils.deserialize(RoundRecord.parse(task), Convention.createDefault('Sochi'));
  for (const card of turns) {
    if (!round.availableMoves.includes(card)) throw new AppError(422, 'The cards break the rules');
    round.appendCard(card);
  }
  return round.tricks[round.player!]!;
}
