/**
 * The rating of a card in an all-pass deal. Of several `Good` cards, the one with the highest `index` is the
 * best.
 */
export type CardPriority =
  | { readonly type: 'Good'; readonly index: number }
  | { readonly type: 'Bad'; readonly why: string }
  | { readonly type: 'Never' };

export const CardPriority = {
  Good: (index: number): CardPriority => ({ type: 'Good', index }),
  Bad: (why: string): CardPriority => ({ type: 'Bad', why }),
  Never: { type: 'Never' } as CardPriority,
};
