import type { ContractSet } from '../service/refiner/ContractSet';

/**
 * How a card did when a bot compared it with others (see `RefinerService`). `NONE` means that the bot hasn't
 * compared cards, and `NOT_APPLIED` that there was nothing to compare.
 */
export type RefinerData =
  | { readonly type: 'NONE' }
  | { readonly type: 'NOT_APPLIED'; readonly why: string }
  | { readonly type: 'APPLIED'; readonly with: ContractSet };

export const RefinerData = {
  NONE: { type: 'NONE' },
} as const satisfies Record<string, RefinerData>;
