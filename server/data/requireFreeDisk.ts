import { statfsSync } from 'node:fs';
import { AppError } from '../../src/core/utils/AppError';
import * as limits from '../limits';

/**
 * Throws if the disk is nearly full. Call this before saving something that the server can do without, so
 * that there is room left for accounts and games.
 */
export function requireFreeDisk(folder: string): void {
  const { bavail, bsize } = statfsSync(folder);
  if (bavail * bsize < limits.FREE_DISK_BYTES) throw new AppError(507, 'The disk is nearly full');
}
