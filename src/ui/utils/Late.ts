import { action, observableRef } from 'mobx';

/** A part of the program that is fetched when it is first needed. */
export class Late<Part> {
  /** Nothing until it is there. */
  @observableRef accessor now: Part | undefined;
  readonly #fetch: () => Promise<Part>;
  #coming: Promise<Part> | undefined;

  constructor(fetch: () => Promise<Part>) {
    this.#fetch = fetch;
  }

  /** One fetch serves all who wait. After a failure the next one to ask tries again. */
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
