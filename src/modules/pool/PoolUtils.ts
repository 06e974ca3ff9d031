import type { PoolColumn, PoolSideResult } from './PoolSideResult';

/**
 * A column as the sheet shows it: its running totals, the latest marked "<B>" when the last deal has changed it,
 * and ">>" behind a pool that has reached the target.
 */
export function toStringValue(
  lines: readonly PoolSideResult[],
  column: PoolColumn,
  target: number | null,
): string {
  const written = lines.map((line) => line[column]).filter((amount) => amount !== 0);
  if (written.length === 0) return '';

  let total = 0;
  // Each amount is rounded by itself, as one writes on paper.
  const totals = written.map((amount) => String((total += Math.round(amount))));
  if (lines.at(-1)?.[column] !== 0) totals.push(`<B>${totals.pop()}`);
  const isClosed = column === 'pool' && target !== null && total >= target;
  return totals.join('.') + (isClosed ? '. >>' : '');
}
