import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import * as TextUtils from '../../modules/locale/TextUtils';
import { prettyPrintList } from '../utils/LangUtils';
import { roundTo } from '../utils/NumberUtils';
import type { Card } from './Card';
import type { Drop } from './Drop';
import type { ProbeRule } from './ProbeRule';

/** What a bot assumed when it had a position solved. */
export interface EvaluationComment {
  readonly card?: Card;
  /** How likely the assumed cards are; 1 when all are known. */
  readonly weight?: number;
  readonly drop?: Drop;
  readonly hand?: readonly Card[];
  /** In the player's language. */
  readonly comment?: string;
}

/** Where the judgement of a card comes from: a solved position, or a rule of thumb that may be sure of it. */
export type RoundResultOrigin =
  | { readonly type: 'EVALUATION'; readonly comment: EvaluationComment }
  | {
      readonly type: 'PROBE';
      readonly reason: number;
      readonly comment: ProbeRule;
      readonly isExplicit: boolean;
    };

export const RoundResultOrigin = {
  /** For the player, in his language. */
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
