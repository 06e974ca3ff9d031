/** Without what only the class itself may use, which keeps two classes from being one record. */
type Readable<T> = { readonly [Name in keyof T]: T[Name] };

type Joined<Sources extends readonly object[]> = Sources extends readonly [
  infer First extends object,
  ...infer Rest extends readonly object[],
]
  ? Readable<First> & Omit<Joined<Rest>, keyof First>
  : object;

/**
 * One record out of several: a value is read from the first that has it, each time it is asked for. Its members are
 * read by name; they cannot be listed or spread.
 */
export function join<const Sources extends readonly object[]>(...sources: Sources): Joined<Sources> {
  const find = (name: PropertyKey) => sources.find((source) => name in source) ?? {};
  return new Proxy({} as Joined<Sources>, {
    has: (_, name) => name in find(name),
    get: (_, name) => Reflect.get(find(name), name),
  });
}

/** The same record with some of its values replaced. */
export function vary<T extends object>(record: T, differences: Partial<T>): T {
  return join(differences, record) as T;
}
