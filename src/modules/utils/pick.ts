/**
 * Some values of a record, to be handed on under their names. Each is read from the record when it is asked for: a copy
 * would stand still. As with `join`, they cannot be listed or spread.
 */
export function pick<T extends object, const Name extends keyof T>(
  record: T,
  ...names: readonly Name[]
): Readonly<Pick<T, Name>> {
  const picked = {} as Pick<T, Name>;
  for (const name of names) Object.defineProperty(picked, name, { get: () => record[name] });
  return picked;
}
