import { delay } from '../../core/utils/PromiseUtils';
import type { StorageApi } from './StorageApi';
import { StoreError } from './StoreError';

/** Pause between two attempts to read a value, in ms. */
const RETRY_PAUSE = 500;
const MAX_ATTEMPTS = 6;

/**
 * Reads a stored value, and tries again for a few seconds if the store fails. Rejects if there is no value,
 * if it is damaged, or if all attempts have failed. Callers then go on as if nothing were stored.
 */
export async function readPatiently<T>(api: Pick<StorageApi<T>, 'get'>): Promise<T> {
  for (let attempt = 1; ; attempt++) {
    try {
      return await api.get();
    } catch (error) {
      if (!(error instanceof StoreError) || attempt === MAX_ATTEMPTS) throw error;
      await delay(RETRY_PAUSE);
    }
  }
}
