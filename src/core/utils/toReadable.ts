/**
 * A value as developers read it in a trace: a list in square brackets, a union's value as its name with its
 * arguments in parentheses, a record in braces.
 */
export function toReadable(value: unknown): string {
  if (value === undefined || value === null) return 'null';
  if (Array.isArray(value)) return `[${value.map(toReadable).join(',')}]`;
  if (typeof value !== 'object') return String(value);
  const { type, ...members } = value as Record<string, unknown>;
  if (typeof type === 'string') {
    const args = Object.values(members);
    return args.length === 0 ? type : `${type}(${args.map(toReadable).join(',')})`;
  }
  const fields = Object.entries(value).filter(([, member]) => member !== undefined);
  return `{${fields.map(([name, member]) => `${name}: ${toReadable(member)}`).join(', ')}}`;
}
