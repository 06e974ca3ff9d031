const placeholder = /\$\{([^}]+)\}/g;

/**
 * Writes `values` into the `${name}` placeholders of a text. A placeholder without a value stays as written.
 * Placeholders inside a value aren't replaced.
 */
export function interpolate(
  text: string | null | undefined,
  values: Readonly<Record<string, string | number | null>>,
): string {
  return (text ?? '').replace(placeholder, (match, name: string) =>
    Object.hasOwn(values, name) ? String(values[name]) : match,
  );
}
