import { expect, test } from 'vitest';
import { join } from './join';
import { pick } from './pick';

test('a picked value changes with its record', () => {
  const record = { count: 1, name: 'a' };
  const own = join(pick(record, 'count'), { last: true });
  record.count = 2;
  expect([own.count, 'name' in own]).toEqual([2, false]);
});
