/** Reads and writes the value under one key. Failed requests reject with an `AppError`. */
export interface StorageApi<T> {
  /** Rejects if there is no value (404, for secrets 500), if it is damaged (422), or with a `StoreError`. */
  get(): Promise<T>;
  /** Stores the value, or removes it if it is null. */
  set(value: T | null): Promise<void>;
}
