/** What a table of the lobby may be picked by. */
export type FilterValue =
  | { readonly type: 'MY_ROOMS' }
  | { readonly type: 'CONVENTION'; readonly v: string }
  | { readonly type: 'PLAYERS' | 'HAS_ONLINE'; readonly v: number }
  | { readonly type: 'POOL_SEGMENT'; readonly v: { readonly from: number; readonly to: number } };
