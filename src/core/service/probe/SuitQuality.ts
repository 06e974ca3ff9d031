/**
 * How good a suit of the hand is for avoiding tricks. A good suit includes the lowest card that is still in
 * play. A suit is a problem if the number of tricks that it costs depends on who leads it. A singlet is a
 * suit with a single card. It is small if the card is not higher than a 9.
 */
export type SuitQuality =
  | { readonly type: 'GoodNoProblem' | 'GoodProblem' | 'BadNoProblem' | 'BadProblem' }
  | { readonly type: 'Singlet'; readonly small: boolean }
  /** The hand has no card of the suit, or nobody else has one. */
  | { readonly type: 'Out' };

export const SuitQuality = {
  isGood: ({ type }: SuitQuality): boolean => type === 'GoodNoProblem' || type === 'GoodProblem',
  isBad: ({ type }: SuitQuality): boolean => type === 'BadNoProblem' || type === 'BadProblem',
  isProblem: ({ type }: SuitQuality): boolean => type === 'GoodProblem' || type === 'BadProblem',
};
