import type { RoundResult } from '../../model/RoundResult';
import { calcMany, type SolveTask } from '../../utils/StateResultUtils';
import type { EvaluationOptions } from './EvaluationOptions';

/** Solves the layouts and returns the results in the same order. Layouts without an answer are left out. */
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
