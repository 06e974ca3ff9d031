import { AppError } from '../../core/utils/AppError';

/** The store itself has failed, so that it is unknown whether there is a value. */
export class StoreError extends AppError {
  constructor(cause: unknown) {
    super(500, cause instanceof Error ? cause.message : String(cause), cause);
  }
}
