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
 * Solves a position: the best card of the player to move, and the tricks that the declarer (or without one the
 * player to move) still takes. Look at `isUnsolved` before counting on them. Rejects only when called off.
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

/** Solves a list, as many positions at a time as the device can spare, and answers in its order. */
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
