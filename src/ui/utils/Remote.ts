import { createAtom, untracked } from 'mobx';

/** Values that are being observed and whose last request has failed. */
const failed = new Set<Remote<unknown>>();

/**
 * Repeats failed requests for values that are still being observed. Called when the connection is back, and
 * when the user has signed in.
 */
export function retryFailed(): void {
  for (const remote of [...failed]) remote.invalidate();
}

/**
 * A value that has to be loaded, for example from the server. It is requested when it is first observed, so a
 * view can simply read it. After a failure, it is requested again when it is next observed.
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
  /** Whether a request is running or has succeeded, so that no new one is needed. */
  #isAsked = false;
  #isLoading = true;
  #value: T | undefined;
  #error: unknown;
  #lastAttempt = 0;

  constructor(request: () => Promise<T>) {
    this.#request = request;
  }

  /** The value that was last received. It stays available while a newer one is being loaded. */
  get value(): T | undefined {
    this.#atom.reportObserved();
    return this.#value;
  }

  get isLoading(): boolean {
    this.#atom.reportObserved();
    return this.#isLoading;
  }

  /** Why the last request failed, or `undefined` if it didn't. */
  get error(): unknown {
    this.#atom.reportObserved();
    return this.#error;
  }

  /** Marks the value as outdated. It is requested again at once if it is being observed, otherwise later. */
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
