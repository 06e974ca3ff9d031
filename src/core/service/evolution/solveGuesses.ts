import type { RoundResult } from '../../model/RoundResult';
import type { RoundSnapshot } from '../../model/RoundSnapshot';
import type { GuessedHand } from './calcclosed/GuessedHand';
import type { EvaluationOptions } from './EvaluationOptions';
import { solveLayouts } from './solveLayouts';

/** A possible layout, and the guessed hand from which it was made. */
export interface GuessedLayout {
  readonly round: RoundSnapshot;
  readonly hand: GuessedHand;
}

/** Solves the layouts, and notes the guessed hand in each result. */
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
