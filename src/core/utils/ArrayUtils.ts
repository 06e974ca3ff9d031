import { random } from '../../platform/random';

/** Whether both lists have the same items in the same order. */
export function isEqual<T>(a: readonly T[], b: readonly T[]): boolean {
  return a.length === b.length && a.every((item, i) => item === b[i]);
}

/** Returns the items of the first list that aren't in the second. */
export function getDiffingItems<T>(items: readonly T[], others: readonly T[]): T[] {
  return items.filter((item) => !others.includes(item));
}

/** Returns all selections of `size` items. For a, b, c and size 2 these are [b, a], [c, a] and [c, b]. */
export function subsets<T>(items: readonly T[], size: number): T[][] {
  if (size === 0) return [[]];
  return items.flatMap((item, i) => subsets(items.slice(0, i), size - 1).map((rest) => [item, ...rest]));
}

/** Returns the median, or NaN for an empty list. */
export function getMedian(values: readonly number[]): number {
  const sorted = values.toSorted((a, b) => a - b);
  const middle = sorted.length / 2;
  return (sorted[Math.ceil(middle) - 1] + sorted[Math.floor(middle)]) / 2;
}

/** Returns the average, or 0 for an empty list. */
export function getAverage(values: readonly number[]): number {
  return values.length === 0 ? 0 : values.reduce((sum, value) => sum + value, 0) / values.length;
}

/** Picks `count` items at random, or all if there are fewer. */
export function getRandomItems<T>(items: readonly T[], count: number): T[] {
  const rest = [...items];
  const taken: T[] = [];
  while (taken.length < count && rest.length > 0) {
    taken.push(...rest.splice(Math.floor(random() * rest.length), 1));
  }
  return taken;
}

/** Picks `count` items spread evenly over the list, first and last included, or all if there are fewer. */
export function every<T>(items: readonly T[], count: number): readonly T[] {
  if (items.length < count) return items;
  const step = items.length / (count - 1);
  const taken = items.slice(0, 1);
  for (let i = 1; i < count && Math.floor(i * step) < items.length; i++) {
    taken.push(items[Math.floor(i * step)]);
  }
  if (taken.length < count) taken.push(items[items.length - 1]);
  return taken;
}

/** Picks up to `count` items: the first of each group, then the second of each group, and so on. */
export function takeInTurns<T>(groups: readonly (readonly T[])[], count: number): T[] {
  const longest = Math.max(0, ...groups.map((group) => group.length));
  const taken: T[] = [];
  for (let i = 0; i < longest && taken.length < count; i++) {
    taken.push(...groups.flatMap((group) => group.slice(i, i + 1)));
  }
  return taken.slice(0, count);
}
