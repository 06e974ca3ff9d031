import { observableRef, runInAction } from 'mobx';
import { noop } from '../../core/utils/CallbackUtils';
import { readPatiently } from './readPatiently';
import type { StorageApi } from './StorageApi';

/**
 * A stored record that one model owns. A change waits until the record has been read and the changes before are
 * stored, so that none is lost; what cannot be stored does not hold.
 */
export class KeptRecord<T> {
  /** The given one, until the stored one has been read. */
  @observableRef accessor now: T;
  /** It is known what is stored, or that nothing readable is. */
  @observableRef accessor isLoaded = false;
  readonly #api: StorageApi<T>;
  #last: Promise<unknown>;

  constructor(api: StorageApi<T>, initial: T) {
    this.#api = api;
    this.now = initial;
    this.#last = this.#load();
  }

  /** Answers whether `step` has made another record of the present one. */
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
