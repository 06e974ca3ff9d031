import type { UserType } from '../UserType';

/** Before the last change the player stood outside the list. */
export const isNewPro = ({ diffing }: UserType, place: number, totalUsers: number): boolean =>
  place + (diffing?.place ?? 0) > totalUsers;
