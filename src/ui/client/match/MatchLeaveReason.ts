/** Why a table is left. `e` is told to the user. */
export type MatchLeaveReason =
  | { readonly type: 'DEFAULT' | 'USER' | 'OTHER_TAB' }
  | { readonly type: 'SERVER' | 'ERROR'; readonly e: string };

export const MatchLeaveReason = {
  /** Another table is entered, or nothing is left to be at. */
  DEFAULT: { type: 'DEFAULT' },
  USER: { type: 'USER' },
  /** The user goes on in another tab, and finds his seat there. */
  OTHER_TAB: { type: 'OTHER_TAB' },
} as const satisfies Record<string, MatchLeaveReason>;
