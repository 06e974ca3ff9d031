/** Marks a moment in the browser's record of the app's performance. Answers when it was, in ms. */
export function trace(name: string, attributes: Readonly<Record<string, string>>): number {
  // The last one of a name is enough: the browser would keep them all.
  performance.clearMarks(name);
  return performance.mark(name, { detail: attributes }).startTime;
}
