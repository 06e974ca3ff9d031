import { LanguageTranslations } from '../../../modules/locale/LanguageTranslations';
import * as TextUtils from '../../../modules/locale/TextUtils';
import type { Player } from '../../model/Player';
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

/** Solves the layouts that were guessed from the hand of `vsPlayer`. */
export function solveGuesses(
  layouts: readonly GuessedLayout[],
  vsPlayer: Player,
  options?: EvaluationOptions,
): Promise<RoundResult[]> {
  const comment = TextUtils.interpolate(LanguageTranslations.HINT_COMMENT_CLOSED, { vsPlayer });
  return solveLayouts(
    layouts.map(({ round, hand }) => ({
      round,
      comment: { hand: hand.cards, weight: hand.weight, comment },
    })),
    options,
  );
}
