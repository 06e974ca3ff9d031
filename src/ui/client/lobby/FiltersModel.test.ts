import { expect, test } from 'vitest';
import { FiltersModel, sortOnData } from './FiltersModel';
import type { MatchRoomMeta } from './MatchRoomMeta';

const room = (id: string, more: Partial<MatchRoomMeta> = {}) =>
  ({
    id,
    league: '1',
    isUserRoom: false,
    isUserGame: false,
    isAttended: true,
    isAccessible: true,
    isPrivate: false,
    created: 0,
    matchProgress: 0,
    ...more,
  }) as MatchRoomMeta;

const ids = (rooms: readonly MatchRoomMeta[]) => rooms.map(({ id }) => id).join(' ');

test('the own tables stand first, then those that can be entered, then the public ones, then the newest', () => {
  const rooms = [
    room('closed', { isAccessible: false, created: 9 }),
    room('private', { isPrivate: true, created: 9 }),
    room('old', { created: 1 }),
    room('new', { created: 2 }),
    room('begun', { isUserRoom: true, matchProgress: 0.2, isAccessible: false }),
    room('halfway', { isUserRoom: true, matchProgress: 0.5 }),
    room('game', { isUserRoom: true, isUserGame: true }),
  ];
  expect(ids(rooms.sort(sortOnData))).toBe('game halfway begun new old private closed');
  expect(sortOnData(room('a'), room('b'))).toBe(0);
});

test('the own game stands first in every league, and own tables wait in the list also without people', () => {
  const own = { isUserRoom: true, isAttended: false };
  const roomsData = [
    room('a'),
    room('gathering', own),
    room('game', { ...own, isUserGame: true, league: '2' }),
    room('over', { ...own, league: '2' }),
    room('deserted', { isAttended: false }),
  ];
  const filters = new FiltersModel({ currentLeague: '1', roomsData });
  expect(ids(filters.filteredRooms)).toBe('game gathering a');
});
