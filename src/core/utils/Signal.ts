/** Carries values from one part to all that listen at that moment. */
export class Signal<T = void> {
  readonly #listeners = new Set<(value: T) => void>();

  /** The answer ends the listening. */
  readonly listen = (listener: (value: T) => void): (() => void) => {
    // Wrapped, so that a function that listens twice is two listeners.
    const entry = (value: T) => listener(value);
    this.#listeners.add(entry);
    return () => void this.#listeners.delete(entry);
  };

  readonly emit = (value: T): void => {
    for (const listener of [...this.#listeners]) listener(value);
  };
}
