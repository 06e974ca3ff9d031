import type { Failure } from '../../core/utils/AppError';

const REFUSED: readonly unknown[] = [401, 403];

/** Whether the server has rejected the user's session. After other failures, it may still be valid. */
export const isSessionRefused = (error: unknown): boolean => REFUSED.includes((error as Failure).code);
