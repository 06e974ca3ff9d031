import { delay } from '../../core/utils/PromiseUtils';
import type { StorageApi } from './StorageApi';
import { StoreError } from './StoreError';

const PAUSE = 500;

/** Asks again as long as the store does not answer. Rejects when nothing readable is there. */
export async function readPatiently<T>(api: Pick<StorageApi<T>, 'get'>): Promise<T> {
  for (;;) {
    try {
      return await api.get();
    } catch (error) {
      if (!(error instanceof StoreError)) throw error;
      await delay(PAUSE);
    }
  }
}
