/** Access to the value under one key. What fails rejects with an `AppError`. */
export interface StorageApi<T> {
  /** Rejects when nothing is stored (404), when it cannot be read (422), and when the store fails. */
  get(): Promise<T>;
  /** Null removes the value. */
  set(value: T | null): Promise<void>;
}
