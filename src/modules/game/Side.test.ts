/*
 * Checks the mapping between sides and seats in both directions, and who plays after whom at each
 * size of table.
 */
import { expect, test } from 'vitest';
import { Side } from './Side';
import * as RoundUtils from './utils/RoundUtils';

// With four players the seats shift by one place per deal: in deal 5, the places 4, 5, 6, 7 less 5
// % 4 are 3, 4, 5, 6, and % 4 makes them 3, 0, 1, 2.
test.each([
  [2, 0, [0, 1, 2, 3]],
  [2, 1, [0, 3, 1, 2]],
  [3, 0, [0, 1, 3, 2]],
  [3, 1, [0, 1, 3, 2]],
  [4, 0, [0, 1, 2, 3]],
  [4, 5, [3, 0, 1, 2]],
  [4, 6, [2, 3, 0, 1]],
  [4, 7, [1, 2, 3, 0]],
])('with %i players South, West, North and East have these seats in deal %i: %j', (players, deal, seats) => {
  expect(Side.ALL.map((side) => RoundUtils.toPlayer(side, players, deal))).toEqual(seats);
  expect(seats.map((seat) => RoundUtils.toSide(seat, players, deal))).toEqual(Side.ALL);
});

test('a table has two to four players', () => {
  expect(() => RoundUtils.toPlayer('West', 5, 0)).toThrow('bad value for players: 5, West');
  expect(() => Side.ofTable(5)).toThrow('numPlayers is out of bounds');
  // For five players `getNext` returns `undefined`, whereas `ofTable` throws.
  const next = [2, 3, 4, 5].map((players) => Side.ALL.map((side) => Side.getNext(side, players)));
  expect(next).toEqual([
    ['North', undefined, 'South', undefined],
    ['West', 'East', undefined, 'South'],
    ['West', 'North', 'East', 'South'],
    [undefined, undefined, undefined, undefined],
  ]);
});
