/** Details of the reason for a bot's bid or contract, for example how strong its hand is. */
export type EstimateReasonComment =
  /** An explanation in words, given by a bot that can see all cards. */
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

/** Why a bot chose its bid or contract. */
export type EstimateReason =
  /** The rules leave no choice, or the declarer's last bid becomes the contract. */
  | { readonly type: 'FORCED' }
  /** The next possible bid is higher than what the hand is worth. */
  | { readonly type: 'OUTBID' }
  | { readonly type: 'CHEAT'; readonly why: EstimateReasonComment }
  | { readonly type: 'STRONG'; readonly why: EstimateReasonComment }
  | { readonly type: 'MISERE' }
  /**
   * `PASS_YES`: the player passes and is happy with an all-pass deal, or is the dummy. `PASS_NOT`: they bid
   * to prevent an all-pass deal.
   */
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
