import { statfsSync } from 'node:fs';
import { AppError } from '../../src/core/utils/AppError';
import * as limits from '../limits';

/** Refuses what the server can do without when the disk of its data is nearly full. */
export function requireFreeDisk(folder: string): void {
  const { bavail, bsize } = statfsSync(folder);
  if (bavail * bsize < limits.FREE_DISK_BYTES) throw new AppError(507, 'The disk is nearly full');
}
