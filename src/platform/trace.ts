/** Adds a mark to the browser's performance timeline. Returns its time in ms. */
export function trace(name: string, attributes: Readonly<Record<string, string>>): number {
  // Removes earlier marks of the same name. Otherwise the browser would collect them all.
  performance.clearMarks(name);
  return performance.mark(name, { detail: attributes }).startTime;
}
