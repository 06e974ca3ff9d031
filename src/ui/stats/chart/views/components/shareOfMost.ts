import type { BarItem } from '../../ChartItem';

/** Returns the length of a bar in percent of the longest bar in its chart. */
export function shareOfMost({ value }: BarItem, data: readonly BarItem[]): number {
  const most = Math.max(...data.map((item) => Math.abs(item.value)));
  return most === 0 ? 0 : (100 * Math.abs(value)) / most;
}
