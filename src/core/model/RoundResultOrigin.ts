import { roundTo } from '../utils/NumberUtils';
import { Card } from './Card';
import type { Drop } from './Drop';

/** What a bot assumed when it had a position solved. */
export interface EvaluationComment {
  readonly card?: Card;
  /** How likely the assumed cards are; 1 when all are known. */
  readonly weight?: number;
  readonly drop?: Drop;
  readonly hand?: readonly Card[];
  readonly comment?: string;
}

/** Where the judgement of a card comes from: a solved position, or a rule of thumb that may be sure of it. */
export type RoundResultOrigin =
  | { readonly type: 'EVALUATION'; readonly comment: EvaluationComment }
  | {
      readonly type: 'PROBE';
      readonly reason: number;
      readonly comment: string;
      readonly isExplicit: boolean;
    };

export const RoundResultOrigin = {
  /** Results of one card are kept by this weight, highest first. */
  getWeight(origin: RoundResultOrigin): number {
    if (origin.type === 'EVALUATION') return origin.comment.weight ?? 0;
    return origin.isExplicit ? 10 : 0;
  },

  toString(origin: RoundResultOrigin): string {
    if (origin.type === 'PROBE') {
      const { reason, comment, isExplicit } = origin;
      return `[PROBE] reason: ${reason}, comment: ${comment}, isExplicit: ${isExplicit}`;
    }
    const { card, weight, drop, hand, comment } = origin.comment;
    const parts = {
      card: card === undefined ? undefined : Card.toString(card),
      weight: weight === undefined ? undefined : roundTo(weight, 3),
      drop: drop?.print(),
      hand: hand?.map(Card.toString).join(', '),
      comment,
    };
    const given = Object.entries(parts).filter(([, value]) => value !== undefined);
    return `[EVALUATION] ${given.map(([name, value]) => `${name}: ${value}, `).join('')}`;
  },
};
