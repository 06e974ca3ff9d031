/** The verdict on a card where tricks are to be avoided: the good card with the highest index is the best. */
export type CardPriority =
  | { readonly type: 'Good'; readonly index: number }
  | { readonly type: 'Bad'; readonly why: string }
  | { readonly type: 'Never' };

export const CardPriority = {
  Good: (index: number): CardPriority => ({ type: 'Good', index }),
  Bad: (why: string): CardPriority => ({ type: 'Bad', why }),
  Never: { type: 'Never' } as CardPriority,
};
