export interface EvaluationOptions {
  /** Calls the evaluation off: its promise rejects with the signal's reason. */
  readonly signal?: AbortSignal;
  /** Learns how much is done, 0 to 1. */
  readonly onProgress?: (share: number) => void;
}
