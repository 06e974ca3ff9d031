import { delay } from '../../core/utils/PromiseUtils';
import type { StorageApi } from './StorageApi';
import { StoreError } from './StoreError';

const RETRY_PAUSE = 500;
const MAX_ATTEMPTS = 6;

/**
 * Asks again when the store does not answer. Rejects when nothing readable is there, and when the store refuses for
 * good: the app then goes on as if nothing were stored.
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
