import type { RoundResult } from '../../model/RoundResult';
import { calcMany, type SolveTask } from '../../utils/StateResultUtils';
import type { EvaluationOptions } from './EvaluationOptions';

/** The results of the layouts in their order, without those that the solver gave up. */
export async function solveLayouts(
  layouts: readonly SolveTask[],
  { signal, onProgress }: EvaluationOptions = {},
): Promise<RoundResult[]> {
  const results = await calcMany(layouts, {
    signal,
    onProgress: (solved, total) => onProgress?.(solved / total),
  });
  return results.filter(({ isUnsolved }) => !isUnsolved);
}
