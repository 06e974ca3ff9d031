/**
 * Whether a card has passed the filters so far. If not, `reason` is the number of the rule that rejected it.
 * Rules up to 300, except 34, compare numbers of tricks. Those above look at the current trick.
 */
export type ContractSetStatus =
  | { readonly type: 'GOOD' }
  | { readonly type: 'FILTERED'; readonly reason: number; readonly comment: string };

export const ContractSetStatus = {
  GOOD: { type: 'GOOD' },
} as const satisfies Record<string, ContractSetStatus>;
