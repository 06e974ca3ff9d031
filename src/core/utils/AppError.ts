/** An error with a code, which usually is an HTTP status. The code decides which message the user sees. */
export class AppError extends Error {
  constructor(
    readonly code: number,
    message: string,
    readonly data?: unknown,
  ) {
    super(message);
    this.name = 'AppError';
  }
}

/** A caught error of any origin. Only an `AppError` has a code. */
export interface Failure {
  readonly code?: number;
  readonly message: string;
}
