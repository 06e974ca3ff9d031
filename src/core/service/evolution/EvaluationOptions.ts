export interface EvaluationOptions {
  /** Aborts the evaluation, whose promise then rejects with the signal's reason. */
  readonly signal?: AbortSignal;
  /** Called with the share of the work that is done, 0 to 1. */
  readonly onProgress?: (share: number) => void;
}
