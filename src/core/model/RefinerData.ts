import type { ContractSet } from '../service/refiner/ContractSet';

/** What `RefinerService` made of a bot's candidate card: nothing yet, nothing for a reason, or a verdict. */
export type RefinerData =
  | { readonly type: 'NONE' }
  | { readonly type: 'NOT_APPLIED'; readonly why: string }
  | { readonly type: 'APPLIED'; readonly with: ContractSet };

export const RefinerData = {
  NONE: { type: 'NONE' },
} as const satisfies Record<string, RefinerData>;
