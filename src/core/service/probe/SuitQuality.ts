/**
 * What a suit of the hand is like where tricks are to be avoided. A good one holds the lowest card that is left; in
 * one without problem it does not matter who leads it. A singlet is small up to the 9.
 */
export type SuitQuality =
  | { readonly type: 'GoodNoProblem' | 'GoodProblem' | 'BadNoProblem' | 'BadProblem' }
  | { readonly type: 'Singlet'; readonly small: boolean }
  /** No card of it, or nobody else has one. */
  | { readonly type: 'Out' };

export const SuitQuality = {
  isGood: ({ type }: SuitQuality): boolean => type === 'GoodNoProblem' || type === 'GoodProblem',
  isBad: ({ type }: SuitQuality): boolean => type === 'BadNoProblem' || type === 'BadProblem',
  isProblem: ({ type }: SuitQuality): boolean => type === 'GoodProblem' || type === 'BadProblem',
};
