import { expect, test } from 'vitest';
import { RoundPhase } from '../../../core/model/RoundPhase';
import type { Side } from '../../../modules/game/Side';
import { LayoutHelper, type LayoutHelperInput } from './LayoutHelper';

const phone: LayoutHelperInput = {
  side: 'South',
  talonSide: 'North',
  isOpen: true,
  isTwoPlayers: false,
  phase: RoundPhase.WHIST_OPEN,
  rootDimensions: { x: 0, y: 40, width: 400, height: 800 },
  groupWidth: 400,
  groupHeight: 800,
  centerPoint: { x: 170, y: 340 },
  cardWidth: 60,
  cardHeight: 100,
  cardScale: 'DEFAULT',
  expandMode: 'LONG_ALL',
  tableCards: [1, 2],
};
const create = (changes: Partial<LayoutHelperInput>) => new LayoutHelper({ ...phone, ...changes });

test('a hand uses the whole width, but its cards always overlap, and a short hand is centred', () => {
  const south = create({});
  // Ten cards of three suits reach from one edge of the table to the other, except for the insets. There are
  // two gaps between them, one at each change of the suit.
  expect(south.calcSimpleHomePoint(0, 10, 0, 3)).toEqual({ x: 8, y: 732 });
  expect(south.calcSimpleHomePoint(9, 10, 2, 3).x).toBeCloseTo(332);
  // Three cards have room to lie side by side, but they still overlap by 10 points.
  expect([0, 1, 2].map((index) => south.calcSimpleHomePoint(index, 3).x)).toEqual([120, 170, 220]);
  expect(south.calcSimpleHomePoint(0, 1).x).toBe(170);
});

test('a hand ends before a corner that belongs to its neighbour', () => {
  const west = { side: 'West', groupHeight: 700 } as const;
  const ends = (expandMode: LayoutHelperInput['expandMode']) => {
    const hand = create({ ...west, expandMode });
    return [0, 9].map((index) => hand.calcSimpleHomePoint(index, 10).y);
  };
  expect(ends('LONG_ALL')).toEqual([48, 632]);
  expect(ends('LONG_HEAD')).toEqual([48, 512]);
  expect(ends('LONG_TAIL')).toEqual([168, 632]);
  expect(ends('SHORT_ALL')).toEqual([168, 512]);
});

test('suit rows begin at the edge of the table, and their cards are closer together in portrait', () => {
  const wide = { x: 0, y: 40, width: 800, height: 400 };
  const place = (side: Side, index: number, rootDimensions = wide) =>
    create({ side, rootDimensions, groupHeight: rootDimensions.height }).calcGroupedHomePoint(index, 3, 1, 4);
  expect([0, 2].map((index) => place('West', index).x)).toEqual([8, 88]);
  expect([0, 2].map((index) => place('East', index).x)).toEqual([652, 732]);
  expect(place('West', 0).y).toBe(48 + 75);
  expect(place('West', 2, phone.rootDimensions).x).toBeCloseTo(8 + 40, 0);
});

test.each([
  ['enough room', 400, 800, 'North', false],
  ['a low screen', 400, 470, 'North', true],
  ['a narrow screen', 300, 800, 'North', true],
  ['a player opposite who needs a corner', 400, 600, 'East', true],
] as const)(
  '%s, %d by %d, talon at %s: columns take too much room is %s',
  (_, width, height, talonSide, isCrowded) => {
    const hand = create({ side: 'West', talonSide, rootDimensions: { x: 0, y: 40, width, height } });
    expect(hand.isCrowded).toBe(isCrowded);
  },
);

test.each<[Side, Side, boolean, string]>([
  ['South', 'North', false, 'CENTER'],
  ['West', 'North', false, 'LEFT'],
  ['East', 'North', false, 'RIGHT'],
  ['North', 'North', false, 'TALON'],
  ['North', 'East', false, 'RIGHT'],
  ['North', 'South', false, 'CENTER'],
  ['North', 'West', false, 'LEFT'],
  ['South', 'East', true, 'LEFT_TWO'],
  ['East', 'East', true, 'RIGHT_TWO'],
])('%s with the talon at %s, two players %s, plays to %s', (side, talonSide, isTwoPlayers, cell) => {
  expect(create({ side, talonSide, isTwoPlayers }).tableCell).toBe(cell);
});

test('cards of a trick lie on each other in the order of play, and each keeps its tilt', () => {
  const south = create({});
  expect([1, 2, 3].map((card) => south.calcTableDepth(card))).toEqual([10000, 10001, 10002]);
  expect(create({ side: 'North' }).calcTableDepth(3)).toBe(9999);
  expect(create({ side: 'North', talonSide: 'South' }).calcTableDepth(1)).toBe(10003);
  const east = create({ side: 'East' });
  const tilt = east.tableCellRotation;
  expect(Math.abs(tilt * (180 / Math.PI) - 25)).toBeLessThanOrEqual(3);
  expect(east.tableCellRotation).toBe(tilt);
});
