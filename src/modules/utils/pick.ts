/**
 * Returns a record with only the named values. Each is read from the original record on every access, so it
 * is always up to date. The result can't be listed or spread.
 */
export function pick<T extends object, const Name extends keyof T>(
  record: T,
  ...names: readonly Name[]
): Readonly<Pick<T, Name>> {
  const picked = {} as Pick<T, Name>;
  for (const name of names) Object.defineProperty(picked, name, { get: () => record[name] });
  return picked;
}
