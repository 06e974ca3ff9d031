/**
 * Returns some values of a record, to pass them on. Each is read from the record on every access, so unlike a
 * copy it is always up to date. As with `join`, the result can't be listed or spread.
 */
export function pick<T extends object, const Name extends keyof T>(
  record: T,
  ...names: readonly Name[]
): Readonly<Pick<T, Name>> {
  const picked = {} as Pick<T, Name>;
  for (const name of names) Object.defineProperty(picked, name, { get: () => record[name] });
  return picked;
}
