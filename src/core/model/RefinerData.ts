import type { ContractSet } from '../service/refiner/ContractSet';

/** What the refiner made of a result: not asked yet, left as it was for a reason, or weighed. */
export type RefinerData =
  | { readonly type: 'NONE' }
  | { readonly type: 'NOT_APPLIED'; readonly why: string }
  | { readonly type: 'APPLIED'; readonly with: ContractSet };

export const RefinerData = {
  NONE: { type: 'NONE' },
} as const satisfies Record<string, RefinerData>;
