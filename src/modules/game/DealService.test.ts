/*
 * Checks that shuffling is fair and that special deals have the properties they promise. A seeded
 * generator replaces the random source before each test, so the sampled results repeat from run to
 * run. Fixed properties are checked on every deal of a sample, while skewed and weak deals are
 * only compared with random ones by count or mean.
 */
import { beforeEach, expect, test } from 'vitest';
import { Card } from '../../core/model/Card';
import { Suit } from '../../core/model/Suit';
import * as TradeTools from '../../core/service/trade/TradeTools';
import { MT } from '../../core/utils/MersenneTwister';
import { setRandomSource } from '../../platform/random';
import { type Deal, DealService, shuffle } from './DealService';

beforeEach(() => {
  setRandomSource(new MT(1).randomFloat);
});

test('every order of a shuffled list is equally likely', () => {
  const counts = new Map<string, number>();
  for (let i = 0; i < 60_000; i++) {
    const order = shuffle([1, 2, 3]).join('');
    counts.set(order, (counts.get(order) ?? 0) + 1);
  }
  // Three items have 3 * 2 * 1 = 6 orders. An order that never occurred has no entry in the map,
  // so the loop below could not notice it.
  expect(counts.size).toBe(6);
  // Each order should occur about 10,000 times. The tolerance of 460 is five standard deviations.
  for (const count of counts.values()) expect(Math.abs(count - 10_000)).toBeLessThan(460);
});

const suitLengths = (hand: readonly Card[]) => Suit.ALL.map((suit) => Card.ofSuit(hand, suit).length);
const faces = (cards: readonly Card[]) => cards.map(Card.face);
const strongest = (hands: readonly (readonly Card[])[]) =>
  Math.max(...hands.map((hand) => TradeTools.calcHandWeight(hand, true).take_mean));

// In the third row, card numbers are ten times the suit plus the face, so a difference of 1 proves
// that king and queen share a suit. In the fifth row, they leave six cards of their suit, just
// enough for two in each hand.
test.each<[string, { deal: number; talon: number }, (deal: Deal) => unknown, unknown]>([
  ['two aces in the talon', { deal: 0, talon: 1 }, ([, , , talon]) => faces(talon), [7, 7]],
  ['two sevens in the talon', { deal: 0, talon: 2 }, ([, , , talon]) => faces(talon), [0, 0]],
  [
    'king and queen in the talon',
    { deal: 0, talon: 3 },
    ([, , , [king, queen]]) => [Card.face(king), Card.face(queen), king - queen],
    [6, 5, 1],
  ],
  [
    'a long suit for each player',
    { deal: 1, talon: 1 },
    ([a, b, c]) =>
      new Set([a, b, c].map((hand) => suitLengths(hand).findIndex((length) => length >= 5))).size,
    3,
  ],
  [
    'every suit in every hand',
    { deal: 3, talon: 3 },
    ([a, b, c]) => Math.min(...[a, b, c].flatMap(suitLengths)) >= 2,
    true,
  ],
  ['no strong hand', { deal: 4, talon: 0 }, ([a, b, c]) => strongest([a, b, c]) <= 5, true],
])('%s', (_, specials, look, expected) => {
  for (let i = 0; i < 30; i++) {
    // An instance uses up its cards while dealing, so each deal needs a new one.
    const deal = new DealService().deal(specials);
    expect(deal.map((cards) => cards.length)).toEqual([10, 10, 10, 2]);
    // Comparing the sorted deal with the whole pack shows that no card is lost or dealt twice.
    expect(deal.flat().sort((a, b) => a - b)).toEqual(Card.CARDS);
    expect(look(deal)).toEqual(expected);
  }
});

test('skewed deals have more voids, and weak deals weaker hands, than random ones', () => {
  const deals = (deal: number) =>
    Array.from({ length: 60 }, () => new DealService().deal({ deal, talon: 0 }));
  const voids = (type: number) =>
    deals(type)
      .flatMap(([a, b, c]) => [a, b, c].flatMap(suitLengths))
      .filter((length) => length === 0).length;
  expect(voids(2)).toBeGreaterThan(3 * voids(0));
  // Averages the strongest hand of each deal, so the divisor has to match the 60 deals above.
  const mean = (type: number) => deals(type).reduce((sum, [a, b, c]) => sum + strongest([a, b, c]), 0) / 60;
  expect(mean(5)).toBeLessThan(mean(0) - 1);
});
