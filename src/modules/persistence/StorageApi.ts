/** Reads and writes the value under one key. Failed requests reject with an `AppError`. */
export interface StorageApi<T> {
  /**
   * Reads the value. Rejects with code 404 if there is none (500 for secrets), with 422 if it is damaged, and
   * with a `StoreError` if the store fails.
   */
  get(): Promise<T>;
  /** Stores the value, or removes it if it is null. */
  set(value: T | null): Promise<void>;
}
