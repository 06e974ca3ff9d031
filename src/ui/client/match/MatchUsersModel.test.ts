import { observable, runInAction } from 'mobx';
import { expect, test } from 'vitest';
import type { Player } from '../../../core/model/Player';
import type { BySide } from '../../../modules/game/BySide';
import { Side } from '../../../modules/game/Side';
import { UserType } from '../UserType';
import { MatchRatingTrackingModel } from './MatchRatingTrackingModel';
import { MatchUsersModel } from './MatchUsersModel';
import * as SideRotator from './SideRotator';

const users = (ids: BySide<number>, rating = 1000): BySide<UserType> =>
  Object.fromEntries(
    Object.entries(ids).map(([side, id]) => [
      side,
      new UserType({ id, username: `user ${id}`, isSelf: id === 1, rating: { rating, points: 0, place: 9 } }),
    ]),
  );

test.each<{ numPlayers: number; sides: BySide<number>; seen: BySide<number> }>([
  {
    numPlayers: 4,
    sides: { South: 2, West: 1, North: 3, East: 4 },
    seen: { South: 1, West: 3, North: 4, East: 2 },
  },
  { numPlayers: 3, sides: { South: 2, West: 3, East: 1 }, seen: { South: 1, West: 2, East: 3 } },
  { numPlayers: 2, sides: { South: 2, North: 1 }, seen: { South: 1, North: 2 } },
  { numPlayers: 3, sides: { South: 2, West: 3 }, seen: { South: 2, West: 3 } },
])('at a table for $numPlayers the user sits at the bottom: $sides', ({ numPlayers, sides, seen }) => {
  const values = { sides: users(sides), players: {} as BySide<Player>, convention: { numPlayers } };
  const model = new MatchUsersModel({ user: users({ South: 1 }).South!, values });
  expect(Object.fromEntries(Object.entries(model.sides).map(([side, user]) => [side, user.id]))).toEqual(
    seen,
  );
  for (const selfSide of Side.ofTable(numPlayers)) {
    for (const side of Side.ofTable(numPlayers)) {
      const turned = SideRotator.rotateSide(side, { numPlayers, selfSide });
      expect(SideRotator.rotateSideBack(turned, { numPlayers, selfSide })).toBe(side);
    }
  }
});

test('ratings are compared with those that the same people had when they sat down', () => {
  const input = observable(
    { sides: users({ South: 1, West: 2 }), league: '1' as const, numPlayers: 3 },
    {},
    { deep: false },
  );
  const tracking = new MatchRatingTrackingModel(input);
  expect(tracking.showDiffs).toBe(false);
  runInAction(() => (input.sides = users({ South: 1, West: 2 }, 1012)));
  expect([tracking.showDiffs, tracking.tracks.West!.diffingRating]).toEqual([true, 12]);
  runInAction(() => (input.sides = users({ South: 1, West: 3 }, 1012)));
  expect(tracking.showDiffs).toBe(false);
});
