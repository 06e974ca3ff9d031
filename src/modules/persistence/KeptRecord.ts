import { observableRef, runInAction } from 'mobx';
import { noop } from '../../core/utils/CallbackUtils';
import { readPatiently } from './readPatiently';
import type { StorageApi } from './StorageApi';

/**
 * A stored record that only one model uses. Changes wait until the record has been read and earlier changes
 * have been stored, so none is lost. A change that can't be stored has no effect.
 */
export class KeptRecord<T> {
  /** The current record. Starts as `initial` and is replaced once the stored record has been read. */
  @observableRef accessor now: T;
  /** Whether the app has finished reading the stored record, successfully or not. */
  @observableRef accessor isLoaded = false;
  readonly #api: StorageApi<T>;
  #last: Promise<unknown>;

  constructor(api: StorageApi<T>, initial: T) {
    this.#api = api;
    this.now = initial;
    this.#last = this.#load();
  }

  /**
   * Passes the record to `step` and stores the record that it returns. If that is the same object, nothing is
   * stored and the result is false.
   */
  readonly change = (step: (record: T) => T): Promise<boolean> => {
    const change = this.#last.then(async () => {
      const next = step(this.now);
      if (next === this.now) return false;
      await this.#api.set(next);
      runInAction(() => {
        this.now = next;
      });
      return true;
    });
    this.#last = change.catch(noop);
    return change;
  };

  async #load(): Promise<void> {
    const stored = await readPatiently(this.#api).catch(() => undefined);
    runInAction(() => {
      this.now = stored ?? this.now;
      this.isLoaded = true;
    });
  }
}
