import { createAtom, untracked } from 'mobx';

/** Those that somebody looks at in vain. */
const failed = new Set<Remote<unknown>>();

/** The connection is back: what could not be had, and is still looked at, is asked for again. */
export function retryFailed(): void {
  for (const remote of [...failed]) remote.invalidate();
}

/**
 * A value that comes from elsewhere. It is asked for when somebody first looks at it, and after a failure when somebody
 * looks anew. Of several requests the newest counts.
 */
export class Remote<T> {
  readonly #request: () => Promise<T>;
  readonly #atom = createAtom(
    'remote',
    () => {
      this.#isWatched = true;
      if (!this.#isAsked) void this.#ask();
    },
    () => {
      this.#isWatched = false;
      failed.delete(this);
    },
  );
  #isWatched = false;
  /** The answer is on its way, or there. */
  #isAsked = false;
  #isLoading = true;
  #value: T | undefined;
  #error: unknown;
  #lastAttempt = 0;

  constructor(request: () => Promise<T>) {
    this.#request = request;
  }

  /** The last one that has come. */
  get value(): T | undefined {
    this.#atom.reportObserved();
    return this.#value;
  }

  get isLoading(): boolean {
    this.#atom.reportObserved();
    return this.#isLoading;
  }

  /** Why the last request has brought nothing. */
  get error(): unknown {
    this.#atom.reportObserved();
    return this.#error;
  }

  /** The value is out of date. Whoever is looking gets another one, all others when they look. */
  readonly invalidate = (): void => {
    this.#isAsked = false;
    if (this.#isWatched) void this.#ask();
    this.#atom.reportChanged();
  };

  async #ask(): Promise<void> {
    const attempt = ++this.#lastAttempt;
    failed.delete(this);
    this.#isAsked = true;
    this.#isLoading = true;
    this.#error = undefined;
    try {
      const value = await untracked(this.#request);
      if (attempt !== this.#lastAttempt) return;
      this.#value = value;
    } catch (error) {
      if (attempt !== this.#lastAttempt) return;
      this.#error = error ?? new Error('No reason');
      this.#isAsked = false;
      if (this.#isWatched) failed.add(this);
    }
    this.#isLoading = false;
    this.#atom.reportChanged();
  }
}
