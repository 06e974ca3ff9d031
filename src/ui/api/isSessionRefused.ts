import type { Failure } from '../../core/utils/AppError';

const REFUSED: readonly unknown[] = [401, 403];

/** The server does not take the user's session. Any other failure is trouble, and tells nothing of who the user is. */
export const isSessionRefused = (error: unknown): boolean => REFUSED.includes((error as Failure).code);
