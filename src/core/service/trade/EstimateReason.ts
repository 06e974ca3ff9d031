/** Why a hand is bid as it is, in detail. */
export type EstimateReasonComment =
  /** What a bot found that sees all cards. */
  | { readonly type: 'CHEAT_COMMENT'; readonly comment: string }
  | { readonly type: 'CHEAT_ESTIMATED_CLEAN_MISERE' }
  | { readonly type: 'VERY_STRONG_HAND' }
  | { readonly type: 'STRONG_HAND' }
  | { readonly type: 'AVERAGE_STRONG_HAND' }
  | { readonly type: 'OKAY_STRONG_HAND' }
  | { readonly type: 'ALL_PASS_GOOD' }
  | { readonly type: 'ALL_PASS_BAD' }
  | { readonly type: 'ALL_PASS_BAD_OKAY_HAND' }
  | { readonly type: 'ALL_PASS_BAD_EXPENSIVE' }
  | { readonly type: 'ALL_PASS_BAD_COSTLIER' }
  | { readonly type: 'DUMMY_PASS' };

/** Why a hand is bid as it is. */
export type EstimateReason =
  /** The rules leave no choice, or the final contract is the highest bid. */
  | { readonly type: 'FORCED' }
  /** The next bid is above what the hand is worth. */
  | { readonly type: 'OUTBID' }
  | { readonly type: 'CHEAT'; readonly why: EstimateReasonComment }
  | { readonly type: 'STRONG'; readonly why: EstimateReasonComment }
  | { readonly type: 'MISERE' }
  /** The player agrees to all-pass play, or bids to prevent it. */
  | { readonly type: 'PASS_YES'; readonly why: EstimateReasonComment }
  | { readonly type: 'PASS_NOT'; readonly why: EstimateReasonComment }
  | { readonly type: 'DEFAULT' };

export const EstimateReason = {
  FORCED: { type: 'FORCED' },
  OUTBID: { type: 'OUTBID' },
  MISERE: { type: 'MISERE' },
  DEFAULT: { type: 'DEFAULT' },
  COSTLY_PASS: { type: 'PASS_NOT', why: { type: 'ALL_PASS_BAD_COSTLIER' } },
} as const satisfies Record<string, EstimateReason>;
