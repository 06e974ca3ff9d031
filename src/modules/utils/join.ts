/**
 * The type of a value that two sources have under the same name. Code can't use such a value, because it
 * isn't clear from which source it comes.
 */
declare const KnownTwice: unique symbol;

/**
 * The public members of two sources. `First & Second` would also contain the private members of classes, and
 * these can contradict each other.
 */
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
 * Combines several records into one. Each value is read from its original record on every access, so it is
 * always up to date. The result can't be changed, listed or spread. Use `vary` to replace some values of a
 * record.
 */
export function join<const Sources extends readonly object[]>(...sources: Sources): Joined<Sources> {
  return new Proxy({} as Joined<Sources>, {
    has: (_, name) => sources.some((source) => name in source),
    get: (_, name) => Reflect.get(sources.find((source) => name in source) ?? {}, name),
    set: () => false,
  });
}

/**
 * Combines two records like `join`. If both have a value of the same name, the one in `differences` counts.
 */
export function vary<T extends object>(record: T, differences: Partial<T>): T;
export function vary<T extends object, Differences extends object>(
  record: T,
  differences: Differences,
): Readonly<Differences> & Omit<T, keyof Differences>;
export function vary(record: object, differences: object): object {
  return join(differences, record);
}
