import type { BarItem } from '../../ChartItem';

/** How long a bar is beside the longest of its chart, in percent. */
export function shareOfMost({ value }: BarItem, data: readonly BarItem[]): number {
  const most = Math.max(...data.map((item) => Math.abs(item.value)));
  return most === 0 ? 0 : (100 * Math.abs(value)) / most;
}
