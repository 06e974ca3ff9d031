import { describe, expect, test, vi } from 'vitest';
import * as CountService from './CountService';
import * as SimpleAB from './SimpleAB';
import { possibilities } from './SuitWeightModel';

const ALL = [0, 1, 2, 3, 4, 5, 6, 7];

describe('a suit played out', () => {
  test.each([
    ['no cards', [[], [1], [2]], true, false, 0],
    ['nobody else holds any cards', [[1, 0], [], []], false, false, 2],
    ['avoiding tricks, own cards from the top', [[3, 2, 0], [], [1, 4]], true, false, 1],
    ['avoiding tricks, own cards from the bottom', [[0, 2, 3], [], [1, 4]], true, false, 2],
    ['avoiding tricks, other cards from the top', [[3, 2, 0], [], [4, 1]], true, false, 2],
  ] as const)('%s', (_, [own, next, last], isFirst, isTake, tricks) => {
    expect(SimpleAB.calc(own, next, last, isFirst, isTake).tricks).toBe(tricks);
  });
});

describe('the worth of a suit', () => {
  test.each([
    [
      'K Q 7, leading',
      [20, 25, 26],
      [],
      true,
      [0, 0.9458204334365, 0.05417956656347],
      [0, 0.3328173374613, 0.6671826625387],
    ],
    [
      'K Q 7, not leading',
      [26, 25, 20],
      [],
      false,
      [0, 0.6671826625387, 0.3328173374613],
      [0, 0.750773993808, 0.249226006192],
    ],
    ['the ace alone is a sure trick', [37], [], true, [0, 1], [0, 1]],
    ['the seven alone takes no trick', [30], [], true, [1], [1]],
    ['no card', [], [12], false, [1], [1]],
    ['only a card that is out of play', [12], [12], false, [], []],
    ['the whole suit, leading', ALL, [], true, [0, 0, 0, 0, 0, 0, 0, 0, 1], [0, 0, 0, 0, 0, 0, 0, 0, 1]],
    ['the whole suit, if nobody can lead it', ALL, [], false, [0, 0, 0, 0, 0, 0, 0, 0, 1], []],
  ])('%s', (_, cards, excluded, first, take, drop) => {
    const padded = (weights: number[]) => ALL.concat(8).map((i) => weights[i] ?? 0);
    const suit = CountService.calc_suit(cards, excluded, first);
    expect(suit).toMatchObject({ take_weight: padded(take), drop_weight: padded(drop) });
  });

  test('the order in which cards are tried affects the result', () => {
    expect(CountService.calc_suit([0, 1, 5, 6], [], true).drop_mean).toBeCloseTo(0.5448916408669, 12);
  });
});

test('probabilities of how many cards one of the others holds', () => {
  const chances = [0.01625386996904, 0.1354489164087, 0.3482972136223];
  expect(possibilities(3, 0)).toEqual(
    [...chances, ...chances.toReversed()].map((chance) => expect.closeTo(chance, 12)),
  );
});

test('all cases can be computed in advance, and only once', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  const done = Promise.all([CountService.unpack(), CountService.unpack()]);
  await vi.runAllTimersAsync();
  await done;
  vi.useRealTimers();
  expect([...CountService.dealWeightMap().values()].flat()).toHaveLength(3 ** 8 - 2 ** 8);
});
