import { expect, test } from 'vitest';
import { Turns } from './Turns';

test('somebody who adds many items delays only their own', () => {
  const turns = new Turns<string>();
  for (const item of ['a1', 'a2', 'a3', 'b1', 'b2', 'c1']) turns.add(item[0]!, item);
  const order: string[] = [];
  while (!turns.isEmpty) order.push(turns.take()!);
  expect(order).toEqual(['a1', 'b1', 'c1', 'a2', 'b2', 'a3']);
});
