/** Stands for a value that two sources have under one name: whoever reads it would get either. */
declare const KnownTwice: unique symbol;

/** Without what only the class itself may use, which keeps two classes from being one record. */
type Both<First, Second> = {
  readonly [Name in keyof First as Exclude<Name, keyof Second>]: First[Name];
} & {
  readonly [Name in keyof Second as Exclude<Name, keyof First>]: Second[Name];
} & { readonly [Name in keyof First & keyof Second]: typeof KnownTwice };

type Joined<Sources extends readonly object[]> = Sources extends readonly [
  infer First extends object,
  ...infer Rest extends readonly object[],
]
  ? Both<First, Joined<Rest>>
  : object;

/**
 * One record out of several: a value is read from the one that has it, each time it is asked for. Its members are
 * read by name; they cannot be listed or spread. What is to replace a value of another record goes through `vary`.
 */
export function join<const Sources extends readonly object[]>(...sources: Sources): Joined<Sources> {
  return new Proxy({} as Joined<Sources>, {
    has: (_, name) => sources.some((source) => name in source),
    get: (_, name) => Reflect.get(sources.find((source) => name in source) ?? {}, name),
    set: () => false,
  });
}

/** The same record with some of its values replaced, and others added. */
export function vary<T extends object>(record: T, differences: Partial<T>): T;
export function vary<T extends object, Differences extends object>(
  record: T,
  differences: Differences,
): Readonly<Differences> & Omit<T, keyof Differences>;
export function vary(record: object, differences: object): object {
  return join(differences, record);
}
