import type { RoundResult } from '../../model/RoundResult';
import type { RoundSnapshot } from '../../model/RoundSnapshot';
import { dealHidden } from '../dealHidden';
import type { EvaluationOptions } from './EvaluationOptions';
import { solveLayouts } from './solveLayouts';

const LAYOUTS = 20;

/**
 * For the declarer of a misère who leads the first trick: deals the hidden hands at random several times, and
 * solves each layout.
 */
export const calc = (round: RoundSnapshot, options?: EvaluationOptions): Promise<RoundResult[]> =>
  solveLayouts(
    dealHidden(round, LAYOUTS).map((layout) => ({ round: layout })),
    options,
  );
