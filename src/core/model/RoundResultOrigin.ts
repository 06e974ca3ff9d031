import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import * as TextUtils from '../../modules/locale/TextUtils';
import { prettyPrintList } from '../utils/LangUtils';
import { roundTo } from '../utils/NumberUtils';
import type { Card } from './Card';
import type { Drop } from './Drop';
import type { ProbeRule } from './ProbeRule';

/** What a bot assumed about hidden cards when it had a position solved. */
export interface EvaluationComment {
  readonly card?: Card;
  /**
   * A number that the hint shows: the expected tricks of a guessed hand, or how good an assumed drop is (see
   * `calcWeight`). 1 if all cards are known.
   */
  readonly weight?: number;
  readonly drop?: Drop;
  readonly hand?: readonly Card[];
  /** An explanation for the hint, in the language of the app. */
  readonly comment?: string;
}

/**
 * Where a bot's opinion of a card comes from: a solved position (`EVALUATION`) or a rule of thumb (`PROBE`).
 * If a rule is explicit, the bot needs no solver.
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
