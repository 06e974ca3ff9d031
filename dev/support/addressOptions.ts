/**
 * Reads options from the URL, as in "?page=table&players=4&isManual=false". Missing ones get their default.
 */
export function addressOptions<Options extends object>(defaults: Options): Options {
  const address = new URLSearchParams(location.search);
  const options = Object.entries(defaults).map(([name, value]) => {
    const text = address.get(name);
    return [name, text === null || typeof value === 'string' ? (text ?? value) : JSON.parse(text)];
  });
  return Object.fromEntries(options);
}
