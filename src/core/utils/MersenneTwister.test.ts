import { expect, test } from 'vitest';
import { MT } from './MersenneTwister';

test('a given seed gives the published sequence', () => {
  const mt = new MT(5489);
  const words = Array.from({ length: 10_000 }, () => mt.randomUInt());
  expect(words.slice(0, 3)).toEqual([3499211612, 581869302, 3890346734]);
  expect(words[9999]).toBe(4123659995);
});

test('without a seed, two generators differ', () => {
  expect(new MT().randomFloat()).not.toBe(new MT().randomFloat());
});
