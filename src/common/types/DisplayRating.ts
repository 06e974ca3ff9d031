/** A rating as shown: a professional's is counted from the league's threshold. */
export type DisplayRating =
  { readonly type: 'Pro'; readonly val: number } | { readonly type: 'Amateur'; readonly val: number };
