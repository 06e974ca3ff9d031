import { isRefusedFor } from '../../common/refusals';
import type { AppError } from '../../core/utils/AppError';
import { loadNewVersion, onVersionAccepted } from '../../platform/offline';

/**
 * The way into a room. Where the server no longer speaks with this version of the app, the page begins anew with the
 * server's own and returns to where the user was; if that cannot be had, he hears of the refusal.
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
