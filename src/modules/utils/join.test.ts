import { expect, test } from 'vitest';
import { join, vary } from './join';

class Counter {
  #count = 0;
  get count(): number {
    return ++this.#count;
  }
  get name(): string {
    return 'counter';
  }
}

test('reads each value on access, from the first record that has it', () => {
  const record = join(vary(new Counter(), { name: 'first' }), { last: true });
  expect([record.name, record.count, record.count, record.last]).toEqual(['first', 1, 2, true]);
  expect('last' in record).toBe(true);
  expect('missing' in record).toBe(false);
  // The combined record is read-only, because a change would not reach the original records.
  expect(() => Object.assign(record, { last: false })).toThrow(TypeError);
});

test('the types forbid reading a value that two records have', () => {
  const record = join(new Counter(), { name: 'other', last: true });
  const read = ({ last }: { readonly last: boolean }) => last;
  const readName = ({ name }: { readonly name?: string }) => name;
  expect(read(record)).toBe(true);
  // @ts-expect-error Both records have a `name`, so it isn't clear which one is meant.
  readName(record);
});
