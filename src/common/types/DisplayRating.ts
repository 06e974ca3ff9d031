/**
 * A rating as shown on screen. In the prestige league ("Pro"), only the points above the league's minimum
 * rating are shown.
 */
export type DisplayRating =
  { readonly type: 'Pro'; readonly val: number } | { readonly type: 'Amateur'; readonly val: number };
