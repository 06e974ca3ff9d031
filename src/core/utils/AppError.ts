/** A failure that a screen can explain: `code` follows the manner of HTTP statuses. */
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

/** What a `catch` gets where others fail as well: their errors have no code. */
export interface Failure {
  readonly code?: number;
  readonly message: string;
}
