/** Why the user leaves a table. `e` says what has gone wrong. */
export type MatchLeaveReason =
  | { readonly type: 'DEFAULT' | 'USER' | 'OTHER_TAB' }
  | { readonly type: 'SERVER' | 'ERROR'; readonly e: string };

export const MatchLeaveReason = {
  /** The app leaves the table by itself, for example after an error or before it enters another table. */
  DEFAULT: { type: 'DEFAULT' },
  USER: { type: 'USER' },
  /** The user has continued in another browser tab, which takes over their seat. */
  OTHER_TAB: { type: 'OTHER_TAB' },
} as const satisfies Record<string, MatchLeaveReason>;
