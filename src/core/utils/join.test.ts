/*
 * Checks that a joined record reads through to its sources, in order and without caching.
 */
import { expect, test } from 'vitest';
import { join } from './join';

class Counter {
  #count = 0;
  get count(): number {
    // Counting the reads exposes a cached value: two reads must give 1, then 2.
    return ++this.#count;
  }
  get name(): string {
    return 'counter';
  }
}

test('values are read when they are asked for, from the first record that has them', () => {
  const record = join({ name: 'first' }, new Counter(), { count: 0, last: true });
  expect([record.name, record.count, record.count, record.last]).toEqual(['first', 1, 2, true]);
  expect('last' in record).toBe(true);
  expect('missing' in record).toBe(false);
});
