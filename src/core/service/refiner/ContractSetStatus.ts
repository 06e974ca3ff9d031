/** Whether a card has passed the filters so far, else the filter's code (above 300: for the table) and reason. */
export type ContractSetStatus =
  | { readonly type: 'GOOD' }
  | { readonly type: 'FILTERED'; readonly reason: number; readonly comment: string };

export const ContractSetStatus = {
  GOOD: { type: 'GOOD' },
} as const satisfies Record<string, ContractSetStatus>;
