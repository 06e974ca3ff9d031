/** An event. Each emitted value is passed to everybody who is listening at that moment. */
export class Signal<T = void> {
  readonly #listeners = new Set<(value: T) => void>();

  /** Returns a function that stops listening. */
  readonly listen = (listener: (value: T) => void): (() => void) => {
    // Each call adds a new function, so that a listener that is passed twice is also called twice.
    const entry = (value: T) => listener(value);
    this.#listeners.add(entry);
    return () => void this.#listeners.delete(entry);
  };

  readonly emit = (value: T): void => {
    for (const listener of [...this.#listeners]) listener(value);
  };
}
