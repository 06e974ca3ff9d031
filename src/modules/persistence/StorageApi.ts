/** Reads and writes the value under one key. Failed requests reject with an `AppError`. */
export interface StorageApi<T> {
  /**
   * Reads the value. Rejects with one of these errors if that is impossible:
   *
   * - a `StoreError` if the store fails
   * - code 404 if nothing is stored (for secrets: 500)
   * - code 422 if the stored value is damaged
   */
  get(): Promise<T>;
  /** Stores a value. `null` deletes the stored one. */
  set(value: T | null): Promise<void>;
}
