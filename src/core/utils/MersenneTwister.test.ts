import { expect, test } from 'vitest';
import { MT } from './MersenneTwister';

test('a seed gives the published sequence of the algorithm', () => {
  const mt = new MT(5489);
  const words = Array.from({ length: 10_000 }, () => mt.randomUInt());
  expect(words.slice(0, 3)).toEqual([3499211612, 581869302, 3890346734]);
  expect(words[9999]).toBe(4123659995);
});

test('two generators without a seed differ', () => {
  expect(new MT().randomFloat()).not.toBe(new MT().randomFloat());
});
