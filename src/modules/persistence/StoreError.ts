import { AppError } from '../../core/utils/AppError';

/** The store has not answered: nobody knows what is in it. */
export class StoreError extends AppError {
  constructor(cause: unknown) {
    super(500, cause instanceof Error ? cause.message : String(cause), cause);
  }
}
