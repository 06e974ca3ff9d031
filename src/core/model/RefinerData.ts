import type { ContractSet } from '../service/refiner/ContractSet';

/**
 * The result of comparing a card with others that a bot considers. `NONE` means that the bot hasn't called
 * `RefinerService` for this, and `NOT_APPLIED` that no cards could be compared.
 */
export type RefinerData =
  | { readonly type: 'NONE' }
  | { readonly type: 'NOT_APPLIED'; readonly why: string }
  | { readonly type: 'APPLIED'; readonly with: ContractSet };

export const RefinerData = {
  NONE: { type: 'NONE' },
} as const satisfies Record<string, RefinerData>;
