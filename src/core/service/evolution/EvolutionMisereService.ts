import type { RoundResult } from '../../model/RoundResult';
import type { RoundSnapshot } from '../../model/RoundSnapshot';
import { dealHidden } from '../dealHidden';
import type { EvaluationOptions } from './EvaluationOptions';
import { solveLayouts } from './solveLayouts';

const LAYOUTS = 20;

/** Deals the hidden hands of a misère whose declarer leads before he has seen a card of them, and solves each layout. */
export const calc = (round: RoundSnapshot, options?: EvaluationOptions): Promise<RoundResult[]> =>
  solveLayouts(
    dealHidden(round, LAYOUTS).map((layout) => ({ round: layout })),
    options,
  );
