import type { UserType } from '../UserType';

/** Whether the player was not in the list a week ago. */
export const isNewPro = ({ diffing }: UserType, place: number, totalUsers: number): boolean =>
  place + (diffing?.place ?? 0) > totalUsers;
