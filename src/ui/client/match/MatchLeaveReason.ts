/** Why the user leaves a table. `e` says what has gone wrong. */
export type MatchLeaveReason =
  | { readonly type: 'DEFAULT' | 'USER' | 'OTHER_TAB' }
  | { readonly type: 'SERVER' | 'ERROR'; readonly e: string };

export const MatchLeaveReason = {
  /** The app leaves the table by itself: the user goes to another one, or an error has ended this one. */
  DEFAULT: { type: 'DEFAULT' },
  USER: { type: 'USER' },
  /** The user continues in another tab, which takes over their seat. */
  OTHER_TAB: { type: 'OTHER_TAB' },
} as const satisfies Record<string, MatchLeaveReason>;
