import { expect, test } from 'vitest';
import type { Side } from '../../../modules/game/Side';
import { LayoutExpandModel } from './LayoutExpandModel';

const expand = (talonSide: Side, sides: readonly Side[], isExpandBlocked = false) => {
  const model = new LayoutExpandModel({ talonSide, isExpandBlocked });
  for (const side of sides) model.expand(side);
  const { South, West, North, East } = model.expandMode;
  return [South, West, North, East].join(' ');
};

test('a hand that expands takes both its corners from its neighbours', () => {
  expect(expand('North', [])).toBe('LONG_ALL LONG_HEAD SHORT_ALL LONG_HEAD');
  expect(expand('North', ['East'])).toBe('LONG_HEAD LONG_HEAD SHORT_ALL LONG_ALL');
  expect(expand('North', ['East', 'West'])).toBe('SHORT_ALL LONG_ALL SHORT_ALL LONG_ALL');
  expect(expand('South', ['West'])).toBe('SHORT_ALL LONG_ALL LONG_TAIL LONG_TAIL');
  expect(expand('East', ['West', 'South'])).toBe('LONG_ALL LONG_HEAD LONG_TAIL SHORT_ALL');
});

test('the talon never expands, nor does any hand if only two take part', () => {
  expect(expand('North', ['North'])).toBe(expand('North', []));
  expect(expand('North', ['East'], true)).toBe(expand('North', []));
});
