import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import * as TextUtils from '../../modules/locale/TextUtils';
import { prettyPrintList } from '../utils/LangUtils';
import { roundTo } from '../utils/NumberUtils';
import type { Card } from './Card';
import type { Drop } from './Drop';
import type { ProbeRule } from './ProbeRule';

/** What a bot assumed about the hidden cards when it gave a position to the solver. */
export interface EvaluationComment {
  readonly card?: Card;
  /**
   * A number that the hint shows. For a guessed hand it is the expected number of tricks, for an assumed drop
   * a value from 0 to 1 (see `calcWeight`). If all cards are known, it is 1.
   */
  readonly weight?: number;
  readonly drop?: Drop;
  readonly hand?: readonly Card[];
  /** An explanation for the hint, in the language of the app. */
  readonly comment?: string;
}

/**
 * Why a bot considers a card: the solver found it (`EVALUATION`), or a rule of thumb proposed it (`PROBE`).
 * If the rule `isExplicit`, the bot doesn't ask the solver.
 */
export type RoundResultOrigin =
  | { readonly type: 'EVALUATION'; readonly comment: EvaluationComment }
  | {
      readonly type: 'PROBE';
      readonly reason: number;
      readonly comment: ProbeRule;
      readonly isExplicit: boolean;
    };

export const RoundResultOrigin = {
  /**
   * The `weight` of a solved position, or 0 if it has none. For a rule of thumb, 10 if it `isExplicit`,
   * otherwise 0.
   */
  getWeight(origin: RoundResultOrigin): number {
    if (origin.type === 'EVALUATION') return origin.comment.weight ?? 0;
    return origin.isExplicit ? 10 : 0;
  },

  /** The explanation that the hint shows, in the language of the app. */
  toString(origin: RoundResultOrigin): string {
    if (origin.type === 'PROBE') return LanguageTranslations[`HINT_RULE_${origin.comment}`];
    const { weight, drop, hand, comment } = origin.comment;
    const { HINT_DROP_WEIGHT, CHEAT_HINT_DROP_LABEL } = LanguageTranslations;
    const parts = [
      comment,
      hand && prettyPrintList(hand),
      drop && TextUtils.interpolate(CHEAT_HINT_DROP_LABEL, { drop: prettyPrintList(drop.cards) }),
      weight !== undefined && TextUtils.interpolate(HINT_DROP_WEIGHT, { weight: roundTo(weight, 3) }),
    ];
    return parts.filter(Boolean).join('\n');
  },
};
