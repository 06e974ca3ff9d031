/**
 * Writes a value for logs: a list in square brackets, an object in braces. An object with a `type` is written
 * like a function call, as in "MOVE(12)".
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
