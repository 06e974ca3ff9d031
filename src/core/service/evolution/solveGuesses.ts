import type { RoundResult } from '../../model/RoundResult';
import type { RoundSnapshot } from '../../model/RoundSnapshot';
import type { GuessedHand } from './calcclosed/GuessedHand';
import type { EvaluationOptions } from './EvaluationOptions';
import { solveLayouts } from './solveLayouts';

/** A deal in which a hidden hand is the guessed one. */
export interface GuessedLayout {
  readonly round: RoundSnapshot;
  readonly hand: GuessedHand;
}

/** Solves layouts that were guessed. */
export function solveGuesses(
  layouts: readonly GuessedLayout[],
  options?: EvaluationOptions,
): Promise<RoundResult[]> {
  return solveLayouts(
    layouts.map(({ round, hand }) => ({
      round,
      comment: { hand: hand.cards, weight: hand.weight },
    })),
    options,
  );
}
