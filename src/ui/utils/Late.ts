import { action, observableRef } from 'mobx';

/** A part of the app that is downloaded when it is first needed. */
export class Late<Part> {
  /** The downloaded part, or `undefined` until it is available. Reading this doesn't start the download. */
  @observableRef accessor now: Part | undefined;
  readonly #fetch: () => Promise<Part>;
  #coming: Promise<Part> | undefined;

  constructor(fetch: () => Promise<Part>) {
    this.#fetch = fetch;
  }

  /** Downloads the part if necessary, once for all callers. After a failure, the next call tries again. */
  readonly get = (): Promise<Part> => {
    this.#coming ??= this.#fetch().then(this.#set, (error) => {
      this.#coming = undefined;
      throw error;
    });
    return this.#coming;
  };

  readonly #set = action((part: Part): Part => {
    this.now = part;
    return part;
  });
}
