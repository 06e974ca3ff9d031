import type { UserType } from '../UserType';

/** Whether a professional was not on the leaderboard a week ago. */
export const isNewPro = ({ diffing }: UserType, place: number, totalUsers: number): boolean =>
  place + (diffing?.place ?? 0) > totalUsers;
