import { RoundResult } from '../model/RoundResult';
import type { EvaluationComment } from '../model/RoundResultOrigin';
import type { RoundSnapshot } from '../model/RoundSnapshot';
import * as BridgeService from '../service/bs/BridgeService';
import { BSRequest } from '../service/bs/BSRequest';

export interface SolveTask {
  readonly round: RoundSnapshot;
  readonly comment?: EvaluationComment;
}

interface SolveManyOptions extends BridgeService.SolveOptions {
  readonly onProgress?: (solved: number, total: number) => void;
}

/**
 * Asks the solver for the best card of the seat to act and for the number of tricks (see
 * `RoundResult.contract`). If the solver fails, the result is marked with `isUnsolved`. The promise only
 * rejects if `options.signal` is aborted.
 */
export async function calc(
  round: RoundSnapshot,
  comment: EvaluationComment = {},
  options?: BridgeService.SolveOptions,
): Promise<RoundResult> {
  const { card, contract, isUnsolved } = await BridgeService.calc(new BSRequest(round), options);
  return new RoundResult({
    state: round,
    card,
    contract,
    isUnsolved,
    origin: { type: 'EVALUATION', comment },
  });
}

/** Solves several positions, as many at a time as there are solvers. The results are in the same order. */
export function calcMany(
  tasks: readonly SolveTask[],
  options: SolveManyOptions = {},
): Promise<RoundResult[]> {
  const { onProgress, ...rest } = options;
  let solved = 0;
  return Promise.all(
    tasks.map(async ({ round, comment }) => {
      const result = await calc(round, comment, rest);
      onProgress?.(++solved, tasks.length);
      return result;
    }),
  );
}
