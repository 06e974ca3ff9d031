import { isRefusedFor } from '../../common/refusals';
import type { AppError } from '../../core/utils/AppError';
import { loadNewVersion, onVersionAccepted } from '../../platform/offline';

/**
 * Waits until the app has entered a room. If the server refuses this version of the app, the page restarts
 * with the newest version. Rejects if that is impossible, or if entering fails for another reason.
 */
export async function orNewVersion<Room>(entry: Promise<Room>): Promise<Room> {
  try {
    const room = await entry;
    onVersionAccepted();
    return room;
  } catch (error) {
    if (isRefusedFor(error as AppError, 'version')) await loadNewVersion();
    throw error;
  }
}
