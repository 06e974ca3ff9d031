import type { ContractSet } from '../service/refiner/ContractSet';

/**
 * The verdict of `RefinerService` on a card that a bot considers. `NONE` means that it wasn't asked, and
 * `NOT_APPLIED` that there was nothing to compare.
 */
export type RefinerData =
  | { readonly type: 'NONE' }
  | { readonly type: 'NOT_APPLIED'; readonly why: string }
  | { readonly type: 'APPLIED'; readonly with: ContractSet };

export const RefinerData = {
  NONE: { type: 'NONE' },
} as const satisfies Record<string, RefinerData>;
