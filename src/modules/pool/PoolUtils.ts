import type { PoolColumn, PoolSideResult } from './PoolSideResult';

/**
 * Returns the text of a column on the score sheet: its total after each change, as in "2.6.<B>12. >>". "<B>"
 * marks a total that has changed with the last deal, and ">>" follows a pool that has reached the target.
 */
export function toStringValue(
  lines: readonly PoolSideResult[],
  column: PoolColumn,
  target: number | null,
): string {
  const written = lines.map((line) => line[column]).filter((amount) => amount !== 0);
  if (written.length === 0) return '';

  let total = 0;
  // The points of each deal are rounded before they are added, as players do on paper.
  const totals = written.map((amount) => String((total += Math.round(amount))));
  if (lines.at(-1)?.[column] !== 0) totals.push(`<B>${totals.pop()}`);
  const isClosed = column === 'pool' && target !== null && total >= target;
  return totals.join('.') + (isClosed ? '. >>' : '');
}
