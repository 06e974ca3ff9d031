/** Why a table is left. `e` is told to the user. */
export type MatchLeaveReason =
  { readonly type: 'DEFAULT' | 'USER' } | { readonly type: 'SERVER' | 'ERROR'; readonly e: string };

export const MatchLeaveReason = {
  /** Another table is entered, or nothing is left to be at. */
  DEFAULT: { type: 'DEFAULT' },
  USER: { type: 'USER' },
} as const satisfies Record<string, MatchLeaveReason>;
