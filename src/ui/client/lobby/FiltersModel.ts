import { computed } from 'mobx';
import type { GameLeague } from '../../../common/data/GameLeague';
import type { MatchRoomMeta } from './MatchRoomMeta';

interface FiltersDependencies {
  readonly roomsData: readonly MatchRoomMeta[];
  readonly currentLeague: GameLeague;
}

/** The tables to show: those of one league, and the user's own game. */
export class FiltersModel {
  constructor(private readonly dependencies: FiltersDependencies) {}

  @computed get filteredRooms(): readonly MatchRoomMeta[] {
    const { roomsData, currentLeague } = this.dependencies;
    return roomsData
      .filter((room) => room.isUserGame || room.league === currentLeague)
      .filter((room) => room.isUserRoom || room.isAttended)
      .sort(sortOnData);
  }
}

/** The user's own game, his other tables, then those that can be entered, then the public ones, each group from the newest. */
export function sortOnData(a: MatchRoomMeta, b: MatchRoomMeta): number {
  const first = (isA: boolean, isB: boolean) => Number(isB) - Number(isA);
  const isOwn = a.isUserRoom && b.isUserRoom;
  if (isOwn) return first(a.isUserGame, b.isUserGame) || b.matchProgress - a.matchProgress;
  return (
    first(a.isUserRoom, b.isUserRoom) ||
    first(a.isAccessible, b.isAccessible) ||
    first(!a.isPrivate, !b.isPrivate) ||
    b.created - a.created
  );
}
