/** A rating as shown on screen. In the prestige league ("Pro"), these are the points above its threshold. */
export type DisplayRating =
  { readonly type: 'Pro'; readonly val: number } | { readonly type: 'Amateur'; readonly val: number };
